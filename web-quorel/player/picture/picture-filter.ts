/** CSS filter for the elements that show the video. The player sets this variable to the user's color adjustments. */
export const PICTURE_FILTER = "var(--picture-filter)"
