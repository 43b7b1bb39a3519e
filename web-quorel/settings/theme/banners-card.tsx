import { FolderOpen } from "lucide-react"
import { useOpenInExplorer } from "@/core/api/explorer"
import { useServerStatus } from "@/core/state/server-status"
import { MEDIA_PAGE_BANNER_SIZE_OPTIONS, MEDIA_PAGE_BANNER_TYPE_OPTIONS } from "@/core/state/theme-settings"
import { Button } from "@/ui/feedback/button"
import { Field } from "@/ui/form/field"
import { useWatch } from "@/ui/form/form"
import { SettingsCard } from "../settings-card"
import { getMediaBannerShapes, getMediaBannerSizeShapes, HOME_BANNER_SHAPES } from "./option-shapes"
import { PictureCards } from "./picture-cards"

const HOME_BANNER_TYPE_OPTIONS = [
    { value: "dynamic", label: "Dynamic" },
    { value: "custom", label: "Custom" },
    { value: "none", label: "None" },
]

export function BannersCard() {
    const [homeBanner, mediaBanner, mediaBannerSize]: string[] = useWatch({
        name: ["libraryScreenBannerType", "mediaPageBannerType", "mediaPageBannerSize"],
    })
    return (
        <SettingsCard title="Banners & Background">
            <div className="grid gap-4 md:grid-cols-[1fr_12rem]">
                <Field.Text
                    name="libraryScreenCustomBackgroundImage"
                    label="Background image path"
                    placeholder="e.g. image.png"
                    help="Background image for all pages. Dimmed on non-library screens."
                />
                <Field.Number
                    name="libraryScreenCustomBackgroundOpacity"
                    label="Background image opacity"
                    placeholder="Default: 10"
                    min={1}
                    max={100}
                />
            </div>
            <div className="grid gap-4 md:grid-cols-[1fr_12rem_12rem]">
                <Field.Text
                    name="libraryScreenCustomBannerImage"
                    label="Banner image path"
                    placeholder="e.g. image.gif"
                    help="Banner image for all pages."
                />
                <Field.Text
                    name="libraryScreenCustomBannerPosition"
                    label="Banner position"
                    placeholder="Default: 50% 50%"
                />
                <Field.Number name="libraryScreenCustomBannerOpacity" label="Banner opacity" min={1} max={100} />
            </div>
            <AssetsDirectoryButton />
            <PictureCards
                name="libraryScreenBannerType"
                label="Home screen banner type"
                options={HOME_BANNER_TYPE_OPTIONS}
                getShapes={(type) => HOME_BANNER_SHAPES[type]}
                help={homeBanner === "custom" && "Use the banner image on all library screens."}
            />
            <PictureCards
                name="mediaPageBannerType"
                label="Media screen banner image"
                options={MEDIA_PAGE_BANNER_TYPE_OPTIONS}
                getShapes={getMediaBannerShapes}
                help={MEDIA_PAGE_BANNER_TYPE_OPTIONS.find(({ value }) => value === mediaBanner)?.description}
            />
            <PictureCards
                name="mediaPageBannerSize"
                label="Media screen banner size"
                options={MEDIA_PAGE_BANNER_SIZE_OPTIONS}
                getShapes={getMediaBannerSizeShapes}
                help={MEDIA_PAGE_BANNER_SIZE_OPTIONS.find(({ value }) => value === mediaBannerSize)?.description}
            />
        </SettingsCard>
    )
}

/** A button that opens the server's folder for background and banner images. */
function AssetsDirectoryButton() {
    const dataFolder = useServerStatus()?.dataDir
    const { mutate: openInExplorer } = useOpenInExplorer()
    return (
        <Button
            intent="gray-outline"
            size="sm"
            leftIcon={<FolderOpen />}
            onClick={() => openInExplorer({ path: `${dataFolder}/assets` })}
        >
            Open assets directory
        </Button>
    )
}
