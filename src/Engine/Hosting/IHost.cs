using SkiaSharp;

namespace Studio.Engine;

/// <summary>What the engine needs of the machine: a surface to draw on, the events of the window, and a few services.</summary>
public interface IHost : IDisposable
{
    /// <summary>The size of the surface in pixels.</summary>
    SKSizeI PixelSize { get; }

    bool IsHeadless { get; }

    void PollEvents(List<HostEvent> into);

    /// <summary>Sleeps for so many seconds, or until the player does something.</summary>
    void WaitForEvent(double seconds);

    /// <summary>The surface to draw the next frame on; it keeps what was drawn as long as its size stays.</summary>
    SKSurface BeginFrame();

    /// <summary>Shows what was drawn; called without a <see cref="BeginFrame"/> when nothing changed.</summary>
    void EndFrame(bool changed);

    string? Clipboard { get; set; }

    /// <summary>Opens an address in the program that is meant for it; false when there is none.</summary>
    bool OpenUrl(string url);

    /// <summary>Lets the player choose a file; null when none was chosen. Fails with an IOException where the system can't ask.</summary>
    Task<string?> PickFile(string title, IReadOnlyList<string> extensions);

    /// <summary>Text is about to be typed into an area, in pixels.</summary>
    void StartTextInput(SKRect area);

    void StopTextInput();
}
