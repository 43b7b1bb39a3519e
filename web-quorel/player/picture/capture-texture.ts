import { ANIME4K_CAPTURE_SHADER } from "./anime4k-shaders"

const BYTES_PER_TEXEL = 4
/** WebGPU requires the length of each copied row, in bytes, to be a multiple of this. */
const ROW_ALIGNMENT = 256

/** Returns the content of a texture as a PNG. */
export async function captureTexture(device: GPUDevice, source: GPUTexture): Promise<Blob | undefined> {
    const { width, height } = source
    if (width === 0 || height === 0) return undefined
    const copy = device.createTexture({
        size: [width, height],
        format: "rgba8unorm",
        usage: GPUTextureUsage.RENDER_ATTACHMENT | GPUTextureUsage.COPY_SRC,
    })
    const rowLength = BYTES_PER_TEXEL * width
    const bytesPerRow = ROW_ALIGNMENT * Math.ceil(rowLength / ROW_ALIGNMENT)
    const buffer = device.createBuffer({
        size: bytesPerRow * height,
        usage: GPUBufferUsage.COPY_DST | GPUBufferUsage.MAP_READ,
    })

    try {
        const encoder = device.createCommandEncoder()
        drawCopy(device, encoder, source, copy)
        encoder.copyTextureToBuffer({ texture: copy }, { buffer, bytesPerRow }, [width, height])
        device.queue.submit([encoder.finish()])
        await buffer.mapAsync(GPUMapMode.READ)

        const rows = new Uint8Array(buffer.getMappedRange())
        const picture = new ImageData(width, height)
        for (let row = 0; row < height; row++) {
            const start = row * bytesPerRow
            picture.data.set(rows.subarray(start, start + rowLength), row * rowLength)
        }
        return await encodePicture(picture)
    } finally {
        buffer.destroy()
        copy.destroy()
    }
}

function drawCopy(device: GPUDevice, encoder: GPUCommandEncoder, source: GPUTexture, copy: GPUTexture): void {
    const module = device.createShaderModule({ code: ANIME4K_CAPTURE_SHADER })
    const pipeline = device.createRenderPipeline({
        layout: "auto",
        vertex: { module, entryPoint: "vert_main" },
        fragment: { module, entryPoint: "frag_main", targets: [{ format: copy.format }] },
    })
    const pass = encoder.beginRenderPass({
        colorAttachments: [{ view: copy.createView(), loadOp: "clear", storeOp: "store", clearValue: [0, 0, 0, 1] }],
    })
    pass.setPipeline(pipeline)
    pass.setBindGroup(
        0,
        device.createBindGroup({
            layout: pipeline.getBindGroupLayout(0),
            entries: [{ binding: 0, resource: source.createView() }],
        }),
    )
    pass.draw(6)
    pass.end()
}

function encodePicture(picture: ImageData): Promise<Blob> {
    const canvas = new OffscreenCanvas(picture.width, picture.height)
    canvas.getContext("2d")?.putImageData(picture, 0, 0)
    return canvas.convertToBlob({ type: "image/png" })
}
