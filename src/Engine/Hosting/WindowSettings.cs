namespace Studio.Engine;

/// <summary>How the game's window starts. Sizes are in units of the desktop, before its scaling.</summary>
public sealed record WindowSettings(string Title)
{
    public int Width { get; init; } = 540;

    public int Height { get; init; } = 960;

    /// <summary>A picture file for the title bar and the task bar.</summary>
    public string? IconPath { get; init; }

    public bool IsFullscreen { get; init; }

    /// <summary>"gl" or "software"; null chooses by what the machine has.</summary>
    public string? Renderer { get; init; } = Environment.GetEnvironmentVariable("STUDIO_RENDERER");
}
