interface Size {
    width: number
    height: number
}

export interface FittedPicture extends Size {
    left: number
    top: number
}

/**
 * Returns the size and position of a picture that is shown whole and centered in a box. Undefined if the picture's size
 * isn't known yet.
 */
export function fitPicture(picture: Size, box: Size): FittedPicture | undefined {
    if (picture.width === 0 || picture.height === 0) return undefined
    const ratio = picture.width / picture.height
    const isWider = ratio > box.width / box.height
    const width = isWider ? box.width : box.height * ratio
    const height = isWider ? box.width / ratio : box.height
    return { width, height, left: (box.width - width) / 2, top: (box.height - height) / 2 }
}
