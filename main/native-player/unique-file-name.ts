export const uniqueFileName = (stem: string, extension: string) =>
    `${stem}-${Date.now()}-${Math.random().toString(36).slice(2, 10)}${extension}`
