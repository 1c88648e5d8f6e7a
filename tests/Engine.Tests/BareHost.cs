/*
 * Implements a host in memory, without a window. Tests put input into Events, which the app
 * fetches by PollEvents, and they check the result by PixelAt and Drawn.
 */
using SkiaSharp;

namespace Studio.Engine.Tests;

/// <summary>The least that an app can run on.</summary>
internal sealed class BareHost : IHost
{
    private readonly SKSurface _surface = SKSurface.Create(new SKImageInfo(1080, 1920));

    public List<HostEvent> Events { get; } = [];

    public int Drawn { get; private set; }

    public SKSizeI PixelSize => new(1080, 1920);

    public bool IsHeadless => true;

    public string? Clipboard { get; set; }

    public SKColor PixelAt(int x, int y)
    {
        // Copies the one pixel out of the surface, which cannot be asked for a colour directly.
        using var bitmap = new SKBitmap(new SKImageInfo(1, 1));
        _surface.ReadPixels(bitmap.Info, bitmap.GetPixels(), bitmap.RowBytes, x, y);
        return bitmap.GetPixel(0, 0);
    }

    public void PollEvents(List<HostEvent> into)
    {
        into.AddRange(Events);
        // Events are handed over once, so the list must be emptied.
        Events.Clear();
    }

    /// <summary>
    /// The same surface serves all frames, so what was drawn stays until it is drawn over.
    /// </summary>
    public SKSurface BeginFrame() => _surface;

    /// <summary>
    /// Counts only the frames that the app reports as changed.
    /// </summary>
    public void EndFrame(bool changed) => Drawn += changed ? 1 : 0;

    public void OpenUrl(string url) { }

    public Task<string?> PickFile(string title, IReadOnlyList<string> extensions) => Task.FromResult<string?>(null);

    public void StartTextInput(SKRect area) { }

    public void StopTextInput() { }

    public void Dispose() => _surface.Dispose();
}
