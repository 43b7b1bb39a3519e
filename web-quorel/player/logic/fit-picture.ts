interface Size {
    width: number
    height: number
}

export interface FittedPicture extends Size {
    /** From the box's edges to the picture, as `top`. */
    left: number
    top: number
}

/** Where a picture lies in a box that shows it whole and centred; nothing while its size isn't known. */
export function fitPicture(picture: Size, box: Size): FittedPicture | undefined {
    if (picture.width === 0 || picture.height === 0) return undefined
    const ratio = picture.width / picture.height
    const isWider = ratio > box.width / box.height
    const width = isWider ? box.width : box.height * ratio
    const height = isWider ? box.width / ratio : box.height
    return { width, height, left: (box.width - width) / 2, top: (box.height - height) / 2 }
}
