uniform sampler2D u_texture1;
// The paint; its first row is the lowest.
vec4 Paint() { return texture2D(u_texture1, vec2(v_uv.x, 1.0 - v_uv.y)); }
void main(){ vec4 p = Paint(); gl_FragColor = p * v_tint.a + Base() * (1.0 - p.a); }
