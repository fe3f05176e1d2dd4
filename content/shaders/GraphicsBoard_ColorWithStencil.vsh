// Corner() places the corner and hands on v_uv and v_tint; the engine puts it in front of this file.
void main() { Corner(); }
