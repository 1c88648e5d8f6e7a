namespace Studio.Game;

/// <summary>How the showing of a video advert went.</summary>
public sealed class VideoAdDisplayResult
{
    public bool FinishedSuccessfully { get; set; }

    /// <summary>The player has earned what was promised.</summary>
    public bool ShouldReward { get; set; }

    /// <summary>The Skip-It that was used in place of the video.</summary>
    public VideoPayment? SkipIt { get; set; }

    public string? ErrorMessage { get; set; }
}
