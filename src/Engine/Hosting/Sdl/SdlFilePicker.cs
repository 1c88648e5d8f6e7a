/*
 * Shows one native open-file dialog through SDL and delivers the choice as a task. Pick creates a
 * picker, whose constructor builds the native filter, and Show hands SDL the options with a handle
 * to that picker. SDL later calls OnAnswer, which turns the handle back into the picker, frees the
 * native memory and completes the task. A failure therefore reaches the caller through the task,
 * not from Pick itself.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Studio.Engine;

/// <summary>One open file dialog of the desktop.</summary>
internal sealed class SdlFilePicker
{
    // The dialog answers on an arbitrary thread.
    private readonly TaskCompletionSource<string?> _answer = new(TaskCreationOptions.RunContinuationsAsynchronously);
    /// <summary>
    /// Null if no extensions were given. Otherwise it must stay allocated until OnAnswer, because
    /// SDL reads it while the dialog is open.
    /// </summary>
    private readonly unsafe SDL_DialogFileFilter* _filter;

    private unsafe SdlFilePicker(IReadOnlyList<string> extensions)
    {
        if (extensions.Count > 0)
        {
            // "*.png" and ".jpg" become "png;jpg", the form SDL expects. The visible name is then
            // "png, jpg".
            string pattern = string.Join(';', extensions.Select(e => e.TrimStart('*', '.')));
            _filter = (SDL_DialogFileFilter*)NativeMemory.Alloc((nuint)sizeof(SDL_DialogFileFilter));
            _filter->name = (byte*)Marshal.StringToCoTaskMemUTF8(pattern.Replace(";", ", "));
            _filter->pattern = (byte*)Marshal.StringToCoTaskMemUTF8(pattern);
        }
    }

    /// <summary>Returns the chosen file, or null if none was chosen. Throws if the desktop has no such dialog.</summary>
    public static Task<string?> Pick(nint window, string title, IReadOnlyList<string> extensions)
    {
        var picker = new SdlFilePicker(extensions);
        picker.Show(window, title);
        return picker._answer.Task;
    }

    private unsafe void Show(nint window, string title)
    {
        var properties = SDL_CreateProperties();
        SDL_SetStringProperty(properties, SDL_PROP_FILE_DIALOG_TITLE_STRING, title);
        SDL_SetPointerProperty(properties, SDL_PROP_FILE_DIALOG_WINDOW_POINTER, window);
        SDL_SetPointerProperty(properties, SDL_PROP_FILE_DIALOG_FILTERS_POINTER, (nint)_filter);
        SDL_SetNumberProperty(properties, SDL_PROP_FILE_DIALOG_NFILTERS_NUMBER, _filter is null ? 0 : 1);
        // While the dialog is open, the handle keeps this object from being collected. OnAnswer
        // frees it, so each handle is good for one answer.
        nint handle = GCHandle.ToIntPtr(GCHandle.Alloc(this));
        SDL_ShowFileDialogWithProperties(SDL_FileDialogType.SDL_FILEDIALOG_OPENFILE, &OnAnswer, handle, properties);
        SDL_DestroyProperties(properties);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static unsafe void OnAnswer(nint handle, byte** files, int filter)
    {
        var own = GCHandle.FromIntPtr(handle);
        var picker = (SdlFilePicker)own.Target!;
        own.Free();
        if (picker._filter is not null)
        {
            Marshal.FreeCoTaskMem((nint)picker._filter->name);
            Marshal.FreeCoTaskMem((nint)picker._filter->pattern);
            NativeMemory.Free(picker._filter);
        }

        // A null list means the dialog failed; a list whose first entry is null means nothing was
        // chosen.
        if (files is null)
        {
            picker._answer.TrySetException(new IOException($"The file dialog can't be shown: {SDL_GetError()}"));
            return;
        }

        picker._answer.TrySetResult(files[0] is null ? null : Marshal.PtrToStringUTF8((nint)files[0]));
    }
}
