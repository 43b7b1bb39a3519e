import { Pencil, SlidersHorizontal, Trash2 } from "lucide-react"
import { useDeleteAutoDownloaderProfile, useUpdateAutoDownloaderProfile } from "@/core/api/auto-downloader"
import type { AutoDownloaderProfile } from "@/core/records/auto-downloader"
import { Badge } from "@/ui/feedback/badge"
import { Button, IconButton } from "@/ui/feedback/button"
import { Switch } from "@/ui/fields/switch"
import { LockableFieldset } from "@/ui/form/lockable-fieldset"
import { cn } from "@/ui/foundation/class-names"
import { languageOf } from "@/ui/media/media-text"
import { ConfirmationDialog, useConfirmationDialog } from "@/ui/overlays/confirmation-dialog"
import { summariseProfile } from "./profile-summary"

interface AutoDownloaderProfileRowProps {
    profile: AutoDownloaderProfile
    onEdit: () => void
}

export function AutoDownloaderProfileRow({ profile, onEdit }: AutoDownloaderProfileRowProps) {
    const { mutate: update, isPending: isUpdating, variables: sent } = useUpdateAutoDownloaderProfile()
    const isGlobal = !!profile.global
    return (
        <li className="flex items-center gap-3 px-4 py-3 transition-colors hover:bg-subtle md:gap-4 md:px-5">
            <span
                className={cn(
                    "flex size-10 shrink-0 items-center justify-center rounded-full",
                    isGlobal ? "bg-blue-500/14 text-blue-300" : "bg-subtle text-muted",
                )}
            >
                <SlidersHorizontal aria-hidden="true" className="size-5" />
            </span>
            <div className="min-w-0 grow space-y-0.5">
                <div className="flex items-center gap-2">
                    <h2 lang={languageOf(profile.name)} className="truncate font-semibold text-[0.9375rem]">
                        {profile.name}
                    </h2>
                    {isGlobal && (
                        <Badge size="sm" intent="blue" tag>
                            Global
                        </Badge>
                    )}
                </div>
                <p className="wrap-anywhere text-muted text-sm tabular-nums">{summariseProfile(profile).join(" · ")}</p>
            </div>
            <LockableFieldset isLocked={isUpdating} className="mr-2 hidden lg:block">
                <Switch
                    label="Global"
                    value={isUpdating ? !!sent.global : isGlobal}
                    onValueChange={(global) => update({ dbId: profile.dbId, global })}
                />
            </LockableFieldset>
            <Button intent="gray-subtle" size="sm" leftIcon={<Pencil />} onClick={onEdit}>
                Edit
            </Button>
            <DeleteProfileButton profile={profile} />
        </li>
    )
}

function DeleteProfileButton({ profile: { dbId, name } }: { profile: AutoDownloaderProfile }) {
    const { mutate: remove, isPending } = useDeleteAutoDownloaderProfile(dbId)
    const confirmation = useConfirmationDialog({
        title: "Delete profile",
        description: `Are you sure you want to delete the profile "${name}"? This action cannot be undone.`,
        actionText: "Delete",
        onConfirm: () => remove(),
    })
    return (
        <>
            <IconButton
                intent="alert-subtle"
                size="sm"
                icon={<Trash2 />}
                aria-label={`Delete ${name}`}
                loading={isPending}
                onClick={confirmation.open}
            />
            <ConfirmationDialog {...confirmation} />
        </>
    )
}
