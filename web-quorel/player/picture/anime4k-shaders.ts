/** Scales a texture to the size of the render target. Use it with `draw(3)`. */
export const ANIME4K_DISPLAY_SHADER = /* wgsl */ `
struct Corner { @builtin(position) position: vec4f, @location(0) place: vec2f }

@vertex fn vert_main(@builtin(vertex_index) index: u32) -> Corner {
    const corners = array(vec2f(-1, -1), vec2f(3, -1), vec2f(-1, 3));
    let corner = corners[index];
    return Corner(vec4f(corner, 0, 1), vec2f(0.5 * corner.x + 0.5, 0.5 - 0.5 * corner.y));
}

@group(0) @binding(1) var linear: sampler;
@group(0) @binding(2) var picture: texture_2d<f32>;

@fragment fn main(corner: Corner) -> @location(0) vec4f {
    return textureSampleBaseClampToEdge(picture, linear, corner.place);
}`

/** Copies a texture to a render target of the same size. Use it with `draw(6)`. */
export const ANIME4K_CAPTURE_SHADER = /* wgsl */ `
struct Corner { @builtin(position) position: vec4f, @location(0) place: vec2f }

@vertex fn vert_main(@builtin(vertex_index) index: u32) -> Corner {
    const corners = array(vec2f(-1, -1), vec2f(1, -1), vec2f(-1, 1), vec2f(-1, 1), vec2f(1, -1), vec2f(1, 1));
    const places = array(vec2f(0, 1), vec2f(1, 1), vec2f(0, 0), vec2f(0, 0), vec2f(1, 1), vec2f(1, 0));
    return Corner(vec4f(corners[index], 0, 1), places[index]);
}

@group(0) @binding(0) var picture: texture_2d<f32>;

@fragment fn frag_main(corner: Corner) -> @location(0) vec4f {
    let size = vec2f(textureDimensions(picture));
    return textureLoad(picture, vec2u(clamp(corner.place * size, vec2f(0), size - 1)), 0);
}`
