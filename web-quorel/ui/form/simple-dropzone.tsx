import { cva } from "class-variance-authority"
import {
    CloudUpload,
    FileArchive,
    File as FileIcon,
    FileImage,
    FileMusic,
    FileText,
    FileVideoCamera,
} from "lucide-react"
import { type ComponentProps, type ReactNode, useEffect, useId, useImperativeHandle, useRef, useState } from "react"
import { type DropzoneOptions, useDropzone } from "react-dropzone"
import { CloseButton } from "@/ui/feedback/button"
import { BasicField, describedByFrame, type FieldFrameProps, splitFieldFrameProps } from "@/ui/fields/field-frame"
import { HIDDEN_INPUT_CLASS } from "@/ui/fields/input-parts"
import { scaleBytes } from "@/ui/foundation/byte-size"
import { cn } from "@/ui/foundation/class-names"
import { defineStyles } from "@/ui/foundation/part-styles"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"

export const SIMPLE_DROPZONE_STYLES = defineStyles({
    root: cva([
        "UI-SimpleDropzone__root relative flex min-h-28 w-full cursor-pointer flex-col items-center justify-center gap-2 rounded-xl border border-border-strong border-dashed p-4 text-center text-muted text-sm transition-colors focus-ring hover:text-foreground",
        "data-[drag-active=true]:border-brand data-[drag-reject=true]:border-danger data-[drag-active=true]:text-foreground",
        "disabled:pointer-events-none disabled:opacity-50",
    ]),
    list: cva("UI-SimpleDropzone__list divide-y"),
    listItem: cva(
        "UI-SimpleDropzone__listItem flex items-center justify-between gap-2 rounded-md px-2 py-1.5 hover:bg-subtle",
    ),
    listItemDetailsContainer: cva(
        "UI-SimpleDropzone__listItemDetailsContainer flex min-w-0 items-center gap-2 text-sm",
    ),
    listItemTitle: cva("UI-SimpleDropzone__listItemTitle max-w-45 truncate"),
    listItemSize: cva(
        "UI-SimpleDropzone__listItemSize shrink-0 font-semibold text-muted text-xs uppercase tabular-nums",
    ),
    listItemRemoveButton: cva("UI-SimpleDropzone__listItemRemoveButton rounded-full"),
    imagePreviewGrid: cva("UI-SimpleDropzone__imagePreviewGrid flex flex-wrap justify-center gap-2"),
    imagePreviewContainer: cva("UI-SimpleDropzone__imagePreviewContainer relative size-36"),
    imagePreview: cva(
        "UI-SimpleDropzone__imagePreview size-full rounded-xl border bg-center bg-contain bg-paper-lighter bg-no-repeat",
    ),
    imagePreviewRemoveButton: cva("UI-SimpleDropzone__imagePreviewRemoveButton absolute top-1 right-1"),
    fileIcon: cva("UI-SimpleDropzone__fileIcon size-5 shrink-0"),
    maxSizeText: cva("UI-SimpleDropzone__maxSizeText text-muted text-sm"),
})

/** `preview` is a URL for showing the file. It's valid until the file is removed or the dropzone unmounts. */
export type ChosenFile = File & { preview: string }

type PrimitiveProps = Pick<
    DropzoneOptions,
    | "accept"
    | "minSize"
    | "maxSize"
    | "maxFiles"
    | "multiple"
    | "validator"
    | "noClick"
    | "noDrag"
    | "preventDropOnDocument"
    | "onError"
>

type Part = keyof typeof SIMPLE_DROPZONE_STYLES

type PartClasses = { [Name in Exclude<Part, "root"> as `${Name}Class`]?: string }

export type SimpleDropzoneProps = Omit<ComponentProps<"input">, keyof FieldFrameProps | keyof PrimitiveProps> &
    FieldFrameProps &
    PrimitiveProps &
    PartClasses & {
        /** Called with the whole list after each change, and once on mount. */
        onValueChange?: (files: ChosenFile[]) => void
        withImagePreview?: boolean
        dropzoneText?: ReactNode
    }

/** Accepts files by drag and drop or from the file dialog, and lists them. */
export function SimpleDropzone(props: SimpleDropzoneProps) {
    const [own, frame] = splitFieldFrameProps(props, useId())
    const {
        accept,
        minSize,
        maxSize,
        maxFiles,
        multiple,
        validator,
        noClick,
        noDrag,
        preventDropOnDocument,
        onError,
        onValueChange,
        withImagePreview = false,
        dropzoneText = "Click or drag file to this area to upload",
        className,
        listClass,
        listItemClass,
        listItemDetailsContainerClass,
        listItemTitleClass,
        listItemSizeClass,
        listItemRemoveButtonClass,
        imagePreviewGridClass,
        imagePreviewContainerClass,
        imagePreviewClass,
        imagePreviewRemoveButtonClass,
        maxSizeTextClass,
        fileIconClass,
        ref,
        ...inputAttributes
    } = own
    const isBlocked = frame.disabled || frame.readonly

    const { files, replaceFiles } = useChosenFiles(onValueChange)
    const { getRootProps, getInputProps, isDragActive, isDragReject, rootRef, inputRef } = useDropzone({
        accept,
        minSize,
        maxSize,
        maxFiles,
        multiple,
        validator,
        noClick,
        noDrag,
        preventDropOnDocument,
        onError,
        disabled: isBlocked,
        // The area is a button, so Enter and Space already click it.
        noKeyboard: true,
        onDrop: (accepted) =>
            replaceFiles(accepted.map((file) => Object.assign(file, { preview: URL.createObjectURL(file) }))),
    })
    useImperativeHandle(ref, () => inputRef.current as HTMLInputElement, [inputRef])

    const list: FileListProps = {
        files,
        onRemove: isBlocked ? undefined : (file) => replaceFiles(files.filter((other) => other !== file)),
        classes: {
            list: cn(SIMPLE_DROPZONE_STYLES.list(), listClass),
            listItem: cn(SIMPLE_DROPZONE_STYLES.listItem(), listItemClass),
            listItemDetailsContainer: cn(
                SIMPLE_DROPZONE_STYLES.listItemDetailsContainer(),
                listItemDetailsContainerClass,
            ),
            listItemTitle: cn(SIMPLE_DROPZONE_STYLES.listItemTitle(), listItemTitleClass),
            listItemSize: cn(SIMPLE_DROPZONE_STYLES.listItemSize(), listItemSizeClass),
            listItemRemoveButton: cn(SIMPLE_DROPZONE_STYLES.listItemRemoveButton(), listItemRemoveButtonClass),
            imagePreviewGrid: cn(SIMPLE_DROPZONE_STYLES.imagePreviewGrid(), imagePreviewGridClass),
            imagePreviewContainer: cn(SIMPLE_DROPZONE_STYLES.imagePreviewContainer(), imagePreviewContainerClass),
            imagePreview: cn(SIMPLE_DROPZONE_STYLES.imagePreview(), imagePreviewClass),
            imagePreviewRemoveButton: cn(
                SIMPLE_DROPZONE_STYLES.imagePreviewRemoveButton(),
                imagePreviewRemoveButtonClass,
            ),
            fileIcon: cn(SIMPLE_DROPZONE_STYLES.fileIcon(), fileIconClass),
        },
    }

    return (
        <BasicField {...frame}>
            <button
                {...getRootProps({ role: "button" })}
                {...describedByFrame(frame)}
                type="button"
                id={frame.id}
                disabled={isBlocked}
                data-drag-active={isDragActive}
                data-drag-reject={isDragReject}
                className={cn(SIMPLE_DROPZONE_STYLES.root(), frame.error && "border-danger", className)}
            >
                <input
                    {...getInputProps({ style: undefined })}
                    name={frame.name ?? "files"}
                    value=""
                    onFocus={() => rootRef.current?.focus()}
                    {...inputAttributes}
                    className={HIDDEN_INPUT_CLASS}
                />
                <CloudUpload className="size-6" />
                <span>{dropzoneText}</span>
            </button>
            {maxSize !== undefined && (
                <div className={cn(SIMPLE_DROPZONE_STYLES.maxSizeText(), maxSizeTextClass)}>
                    {`≤ ${formatFileSize(maxSize, 0)}`}
                </div>
            )}
            {files.length > 0 && (withImagePreview ? <ImageTiles {...list} /> : <FileRows {...list} />)}
        </BasicField>
    )
}

interface FileListProps {
    files: ChosenFile[]
    /** Undefined while the field is disabled or read-only. */
    onRemove?: (file: ChosenFile) => void
    classes: Record<Exclude<Part, "root" | "maxSizeText">, string>
}

function FileRows({ files, onRemove, classes }: FileListProps) {
    return (
        <ul className={classes.list}>
            {files.map((file) => (
                <li key={file.preview} className={classes.listItem}>
                    <div className={classes.listItemDetailsContainer}>
                        <FileTypeIcon type={file.type} className={classes.fileIcon} />
                        <NameAndSize file={file} classes={classes} />
                    </div>
                    <CloseButton
                        size="xs"
                        aria-label={`Remove ${file.name}`}
                        disabled={!onRemove}
                        className={classes.listItemRemoveButton}
                        onClick={() => onRemove?.(file)}
                    />
                </li>
            ))}
        </ul>
    )
}

function ImageTiles({ files, onRemove, classes }: FileListProps) {
    return (
        <div className={classes.imagePreviewGrid}>
            {files.map((file) => (
                <div key={file.preview} className="w-36 space-y-1">
                    <div className={classes.imagePreviewContainer}>
                        <div className={classes.imagePreview} style={{ backgroundImage: `url("${file.preview}")` }} />
                        <CloseButton
                            intent="alert"
                            size="xs"
                            aria-label={`Remove ${file.name}`}
                            disabled={!onRemove}
                            className={classes.imagePreviewRemoveButton}
                            onClick={() => onRemove?.(file)}
                        />
                    </div>
                    <div className={classes.listItemDetailsContainer}>
                        <NameAndSize file={file} classes={classes} />
                    </div>
                </div>
            ))}
        </div>
    )
}

function NameAndSize({ file, classes }: Pick<FileListProps, "classes"> & { file: ChosenFile }) {
    return (
        <>
            <span title={file.name} className={classes.listItemTitle}>
                {file.name}
            </span>
            <span className={classes.listItemSize}>{formatFileSize(file.size)}</span>
        </>
    )
}

/** Holds the list of files, and revokes the preview URLs of removed files. */
function useChosenFiles(onValueChange?: (files: ChosenFile[]) => void) {
    const [files, setFiles] = useState<ChosenFile[]>([])
    const latestFiles = useRef(files)
    const report = useLatestCallback((chosen: ChosenFile[]) => onValueChange?.(chosen))

    useEffect(() => {
        latestFiles.current = files
        report(files)
    }, [files, report])

    useEffect(() => () => releasePreviews(latestFiles.current), [])

    function replaceFiles(next: ChosenFile[]): void {
        releasePreviews(latestFiles.current.filter((file) => !next.includes(file)))
        setFiles(next)
    }

    return { files, replaceFiles }
}

function releasePreviews(files: ChosenFile[]): void {
    for (const file of files) URL.revokeObjectURL(file.preview)
}

const IMAGE_TYPES = ["image/jpeg", "image/png", "image/jpg", "image/webp"]

/** The first icon whose pattern matches the file's media type is used. */
const ICONS_BY_TYPE = [
    { pattern: /video/, Icon: FileVideoCamera },
    { pattern: /audio/, Icon: FileMusic },
    { pattern: /pdf|document|txt|text/, Icon: FileText },
    { pattern: /compressed|zip|archive/, Icon: FileArchive },
]

function FileTypeIcon({ type, className }: { type: string; className: string }) {
    if (IMAGE_TYPES.includes(type)) return <FileImage className={className} />
    const Icon = ICONS_BY_TYPE.find(({ pattern }) => pattern.test(type))?.Icon ?? FileIcon
    return <Icon className={className} />
}

const SIZE_UNITS = ["bytes", "Kb", "Mb", "Gb", "Tb"]

export function formatFileSize(bytes: number, decimals = 2): string {
    const { amount, power } = scaleBytes(bytes)
    return `${amount.toFixed(decimals)}${SIZE_UNITS[power]}`
}
