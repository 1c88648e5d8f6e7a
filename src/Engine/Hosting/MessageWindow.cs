using SDL;
using static SDL.SDL3;

namespace Studio.Engine;

/// <summary>A plain window of the system with a text and a button, for when the app itself can't draw any.</summary>
public static class MessageWindow
{
    /// <summary>Waits until the player has closed it.</summary>
    public static unsafe void Show(string title, string text) =>
        SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, title, text, null);
}
