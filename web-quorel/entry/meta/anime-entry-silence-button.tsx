import { Bell, BellOff } from "lucide-react"
import { useGetAnimeEntrySilenceStatus, useToggleAnimeEntrySilenceStatus } from "@/core/api/anime-entries"
import type { IconButtonProps } from "@/ui/feedback/button"
import { NamedIconButton } from "@/ui/overlays/named-icon-button"

interface AnimeEntrySilenceButtonProps {
    mediaId: number
    size?: IconButtonProps["size"]
}

/** Turns notifications about the anime's missing episodes off or on. */
export function AnimeEntrySilenceButton({ mediaId, size = "lg" }: AnimeEntrySilenceButtonProps) {
    const { isSilenced, isLoading } = useGetAnimeEntrySilenceStatus(mediaId)
    const { mutate, isPending } = useToggleAnimeEntrySilenceStatus(mediaId)
    const label = isSilenced ? "Un-silence notifications" : "Silence notifications"
    return (
        <NamedIconButton
            label={label}
            intent={isSilenced ? "warning-subtle" : "gray-subtle"}
            size={size}
            icon={isSilenced ? <BellOff /> : <Bell />}
            loading={isLoading || isPending}
            onClick={() => mutate(!isSilenced)}
        />
    )
}
