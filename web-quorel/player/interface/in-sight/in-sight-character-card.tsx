import { useVideoCoreInSightGetCharacterDetails } from "@/core/api/videocore"
import type { InSightCharacter } from "@/core/records/video-core-messages"
import { TovImage } from "@/ui/media/tov-image"
import { Popover } from "@/ui/overlays/popover"

/** A character's portrait and name. Clicking the card opens the character's details. */
export function InSightCharacterCard({ character }: { character: InSightCharacter }) {
    const { mal_id: malId, name, images } = character
    return (
        <Popover
            side="top"
            sideOffset={8}
            className="max-h-56 w-[25rem] overflow-y-auto"
            trigger={
                <button
                    type="button"
                    data-vc-element="in-sight-character"
                    className="w-32 shrink-0 origin-bottom scale-90 cursor-pointer text-left opacity-90 outline-none transition focus-visible:scale-110 focus-visible:opacity-100 hover:scale-110 hover:opacity-100"
                >
                    <span
                        data-vc-element="in-sight-character-image"
                        className="relative block aspect-2/3 overflow-hidden rounded-xl picture-edge"
                    >
                        <TovImage
                            src={images?.webp?.image_url || "/no-cover.png"}
                            alt=""
                            fill
                            sizes="8rem"
                            className="object-cover object-center"
                        />
                    </span>
                    <span className="line-clamp-3 min-h-16 pt-1 font-semibold text-sm text-white">{name}</span>
                </button>
            }
        >
            <InSightCharacterDetails malId={malId} />
        </Popover>
    )
}

function InSightCharacterDetails({ malId }: { malId: number }) {
    const { data, isLoading } = useVideoCoreInSightGetCharacterDetails(malId)
    if (isLoading) return <p>Loading...</p>
    return <p className="whitespace-pre-line text-justify">{data?.about || "No details available."}</p>
}
