/** A picture quality that an HLS stream offers. */
export interface HlsQualityLevel {
    /** Its place in the playlist. */
    index: number
    height?: number
    width?: number
    /** Bits per second. */
    bitrate: number
    name: string
}

/** A voice that an HLS stream offers. */
export interface HlsAudioTrack {
    id: number
    name: string
    language?: string
    default: boolean
}
