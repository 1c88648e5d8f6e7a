namespace Studio.Engine;

/// <summary>How the game's window opens. Sizes are in the desktop's units, before its scaling.</summary>
public sealed record WindowSettings(string Title)
{
    public int Width { get; init; } = 540;

    public int Height { get; init; } = 960;

    /// <summary>An image file for the title bar and the taskbar.</summary>
    public string? IconPath { get; init; }

    public bool IsFullscreen { get; init; }

    /// <summary>"gl" or "software". Null chooses depending on the hardware.</summary>
    public string? Renderer { get; init; } = Environment.GetEnvironmentVariable("STUDIO_RENDERER");
}
