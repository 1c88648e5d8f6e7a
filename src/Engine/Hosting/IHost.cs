using SkiaSharp;

namespace Studio.Engine;

/// <summary>What the engine needs from the system: a surface to draw on, window events, and a few services.</summary>
public interface IHost : IDisposable
{
    /// <summary>The size of the surface in pixels.</summary>
    SKSizeI PixelSize { get; }

    bool IsHeadless { get; }

    void PollEvents(List<HostEvent> into);

    /// <summary>Sleeps for this many seconds, or until the player does something.</summary>
    void WaitForEvent(double seconds);

    /// <summary>Returns the surface for the next frame. It keeps its content while its size stays the same.</summary>
    SKSurface BeginFrame();

    /// <summary>Presents the frame. Called without <see cref="BeginFrame"/> if nothing has changed.</summary>
    void EndFrame(bool changed);

    string? Clipboard { get; set; }

    /// <summary>Opens a URL in the program registered for it. Returns false if there is none.</summary>
    bool OpenUrl(string url);

    /// <summary>Lets the player choose a file. Returns null if none was chosen. Throws an IOException if the system has no file dialog.</summary>
    Task<string?> PickFile(string title, IReadOnlyList<string> extensions);

    /// <summary>Starts text input for a field, whose area is in pixels.</summary>
    void StartTextInput(SKRect area);

    void StopTextInput();
}
