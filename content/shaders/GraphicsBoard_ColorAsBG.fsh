uniform sampler2D u_texture1;
// The paint; its first row is the lowest.
vec4 Paint() { return texture2D(u_texture1, vec2(v_uv.x, 1.0 - v_uv.y)); }
uniform vec4 filter_color;
void main(){ gl_FragColor = Paint() * v_tint.a * filter_color; }
