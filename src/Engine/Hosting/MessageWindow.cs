using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Studio.Engine;

/// <summary>A native message box, for when the app itself can't draw.</summary>
public static class MessageWindow
{
    /// <summary>Shows the message and waits until the player closes it.</summary>
    public static unsafe void Show(string title, string text, bool isError = true) =>
        SDL_ShowSimpleMessageBox(isError ? SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR : SDL_MessageBoxFlags.SDL_MESSAGEBOX_INFORMATION, title, text, null);

    /// <summary>Waits for an answer and returns its index, or -1 if the player closed the window or no window can be shown.</summary>
    public static unsafe int Ask(string title, string text, params ReadOnlySpan<string> answers)
    {
        var buttons = stackalloc SDL_MessageBoxButtonData[answers.Length];
        for (int i = 0; i < answers.Length; i++)
        {
            buttons[i] = new() { buttonID = i, text = (byte*)Marshal.StringToCoTaskMemUTF8(answers[i]) };
        }

        var question = new SDL_MessageBoxData
        {
            flags = SDL_MessageBoxFlags.SDL_MESSAGEBOX_WARNING | SDL_MessageBoxFlags.SDL_MESSAGEBOX_BUTTONS_LEFT_TO_RIGHT,
            title = (byte*)Marshal.StringToCoTaskMemUTF8(title),
            message = (byte*)Marshal.StringToCoTaskMemUTF8(text),
            numbuttons = answers.Length,
            buttons = buttons,
        };
        int answer = -1;
        bool isShown = SDL_ShowMessageBox(&question, &answer);
        Marshal.FreeCoTaskMem((nint)question.title);
        Marshal.FreeCoTaskMem((nint)question.message);
        for (int i = 0; i < answers.Length; i++)
        {
            Marshal.FreeCoTaskMem((nint)buttons[i].text);
        }

        return isShown ? answer : -1;
    }
}
