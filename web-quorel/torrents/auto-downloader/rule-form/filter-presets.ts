export const RELEASE_GROUP_PRESETS = ["SubsPlease", "Erai-raws", "VARYG", "EMBER", "Judas", "ASW", "Tsundere-Raws"]

export const RESOLUTION_PRESETS = ["1080p", "720p", "2160p", "480p"]

interface TermPreset {
    label: string
    /** The strings to look for in torrent names, separated by commas. */
    value: string
    onlyFor?: "additional" | "exclude"
}

const TERM_PRESETS: TermPreset[] = [
    { label: "HEVC / H.265", value: "H265,H.265,x265,HEVC" },
    { label: "AVC / H.264", value: "H264,H.264,x264,AVC" },
    { label: "10-bit", value: "10bit,10-bit,10 bit" },
    { label: "HDR", value: "HDR,HDR10,HDR10+" },
    { label: "Dolby Vision", value: "Dolby Vision,DolbyVision,DoVi" },
    { label: "Remux", value: "Remux" },
    { label: "FLAC", value: "FLAC" },
    { label: "Opus", value: "Opus", onlyFor: "additional" },
    { label: "AAC", value: "AAC,AAC2.0", onlyFor: "additional" },
    { label: "E-AC3", value: "E-AC3,EAC3,EAC-3,E-AC-3", onlyFor: "additional" },
    { label: "TrueHD", value: "TrueHD,True-HD", onlyFor: "additional" },
    { label: "DTS", value: "DTS,DTS-HD,DTS-X", onlyFor: "additional" },
    { label: "BluRay", value: "BluRay,Blu-Ray,BDRip" },
    { label: "WEB-DL", value: "WEB-DL,WEBDL,WEB DL,WebRip,Web-Rip,WEB RIP", onlyFor: "additional" },
    { label: "DVD", value: "DVD,DVD-Rip,DVDRip" },
    { label: "Cam", value: "Cam,CamRip", onlyFor: "exclude" },
    { label: "Dual Audio", value: "Dual Audio,Dual-Audio,DualAudio", onlyFor: "additional" },
    {
        label: "Multi Audio",
        value: "Multi Audio,Multi-Audio,MultiAudio,Dual Audio,Dual-Audio,DualAudio",
        onlyFor: "additional",
    },
    {
        label: "Multi-Sub",
        value: "Multi-Sub,Multi Sub,Multisub,Multisubs,Multi-subs,Multi subs",
        onlyFor: "additional",
    },
    { label: "Dubbed", value: "Dubbed,Dub" },
]

export const ADDITIONAL_TERM_PRESETS = TERM_PRESETS.filter(({ onlyFor }) => onlyFor !== "exclude")

export const EXCLUDE_TERM_PRESETS = TERM_PRESETS.filter(({ onlyFor }) => onlyFor !== "additional")
