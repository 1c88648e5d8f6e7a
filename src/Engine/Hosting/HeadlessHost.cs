using System.Numerics;
using SkiaSharp;

namespace Studio.Engine;

/// <summary>A host without a screen. It draws to memory and receives its events from code.</summary>
public sealed class HeadlessHost : IHost
{
    private readonly List<HostEvent> _events = [];
    private SKSurface? _surface;

    public HeadlessHost(int width = 1080, int height = 1920) => PixelSize = new SKSizeI(width, height);

    public SKSizeI PixelSize { get; private set; }

    /// <summary>False makes it look like a real window to the app.</summary>
    public bool IsHeadless { get; init; } = true;

    public string? Clipboard { get; set; }

    /// <summary>Every URL that the app has opened.</summary>
    public List<string> OpenedUrls { get; } = [];

    /// <summary>The number of frames drawn. An unchanged screen isn't drawn.</summary>
    public int FramesDrawn { get; private set; }

    /// <summary>Answers the next file dialog, given its title and extensions.</summary>
    public Func<string, IReadOnlyList<string>, string?> FilePicker { get; set; } = (_, _) => null;

    /// <summary>The area of the text field that is being edited, if any.</summary>
    public SKRect? TextInputArea { get; private set; }

    /// <summary>Queues an event for the next frame.</summary>
    public void Post(HostEvent e) => _events.Add(e);

    /// <summary>Presses and releases a pointer at a pixel within the next frame.</summary>
    public void PostClick(float x, float y, int pointerId = 0)
    {
        Post(new HostEvent(HostEventKind.PointerDown, pointerId, new Vector2(x, y)));
        Post(new HostEvent(HostEventKind.PointerUp, pointerId, new Vector2(x, y)));
    }

    /// <summary>Types a text.</summary>
    public void PostText(string text) => Post(new HostEvent(HostEventKind.Text, Text: text));

    /// <summary>Sends text that an input method is still composing.</summary>
    public void PostComposing(string text) => Post(new HostEvent(HostEventKind.Composing, Text: text));

    public void PostKey(Key key, KeyModifiers modifiers = KeyModifiers.None)
    {
        Post(new HostEvent(HostEventKind.KeyDown, Key: key, Modifiers: modifiers));
        Post(new HostEvent(HostEventKind.KeyUp, Key: key, Modifiers: modifiers));
    }

    public void Resize(int width, int height)
    {
        PixelSize = new SKSizeI(width, height);
        Post(new HostEvent(HostEventKind.Resized, Position: new Vector2(width, height)));
    }

    public void PollEvents(List<HostEvent> into)
    {
        into.AddRange(_events);
        _events.Clear();
    }

    public void WaitForEvent(double seconds)
    {
        if (_events.Count == 0)
        {
            Thread.Sleep(TimeSpan.FromSeconds(seconds));
        }
    }

    public SKSurface BeginFrame()
    {
        if (_surface is null || _surface.Canvas.DeviceClipBounds.Size != PixelSize)
        {
            _surface?.Dispose();
            _surface = SKSurface.Create(new SKImageInfo(PixelSize.Width, PixelSize.Height));
        }

        return _surface;
    }

    public void EndFrame(bool changed) => FramesDrawn += changed ? 1 : 0;

    public SKColor PixelAt(int x, int y)
    {
        using var pixel = new SKBitmap(new SKImageInfo(1, 1));
        BeginFrame().ReadPixels(pixel.Info, pixel.GetPixels(), pixel.RowBytes, x, y);
        return pixel.GetPixel(0, 0);
    }

    /// <summary>Returns a copy of the last frame.</summary>
    public SKBitmap Capture()
    {
        var picture = new SKBitmap(new SKImageInfo(PixelSize.Width, PixelSize.Height));
        BeginFrame().ReadPixels(picture.Info, picture.GetPixels(), picture.RowBytes, 0, 0);
        return picture;
    }

    public void SavePng(string path)
    {
        if (Path.GetDirectoryName(path) is { Length: > 0 } folder)
        {
            Directory.CreateDirectory(folder);
        }

        using var image = BeginFrame().Snapshot();
        using var data = image.Encode(SKEncodedImageFormat.Png, 100);
        using var file = File.Create(path);
        data.SaveTo(file);
    }

    /// <summary>False if the device has no program for any URL.</summary>
    public bool OpensUrls { get; set; } = true;

    public bool OpenUrl(string url)
    {
        OpenedUrls.Add(url);
        return OpensUrls;
    }

    public Task<string?> PickFile(string title, IReadOnlyList<string> extensions) => Task.FromResult(FilePicker(title, extensions));

    public void StartTextInput(SKRect area) => TextInputArea = area;

    public void StopTextInput() => TextInputArea = null;

    public void Dispose()
    {
        _surface?.Dispose();
        _surface = null;
    }
}
