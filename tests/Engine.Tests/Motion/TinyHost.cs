/*
 * Implements IHost without a window or input: frames are drawn onto one surface that lives until
 * Dispose, no events are reported, and file picking completes at once with null.
 */
using SkiaSharp;

namespace Studio.Engine.Tests.Motion;

/// <summary>A host whose small surface is quickly drawn and which counts the drawn frames.</summary>
internal sealed class TinyHost : IHost
{
    public SKSurface Surface { get; } = SKSurface.Create(new SKImageInfo(108, 192));

    public int FramesDrawn { get; private set; }

    public SKSizeI PixelSize => new(108, 192);

    public bool IsHeadless => true;

    public string? Clipboard { get; set; }

    public void PollEvents(List<HostEvent> into) { }

    public SKSurface BeginFrame() => Surface;

    /// <summary>
    /// Frames that the engine reports as unchanged are not counted, so the total tells how often
    /// something was really redrawn.
    /// </summary>
    public void EndFrame(bool changed) => FramesDrawn += changed ? 1 : 0;

    public void OpenUrl(string url) { }

    public Task<string?> PickFile(string title, IReadOnlyList<string> extensions) => Task.FromResult<string?>(null);

    public void StartTextInput(SKRect area) { }

    public void StopTextInput() { }

    public void Dispose() => Surface.Dispose();
}
