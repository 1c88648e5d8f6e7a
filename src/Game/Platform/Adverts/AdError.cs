namespace Studio.Game;

/// <summary>Why an advert could not be loaded or shown.</summary>
public sealed record AdError(int Code, string Message)
{
    /// <summary>No buyer for the impression. This is normal and not an error.</summary>
    public const int NoFill = 204;

    /// <summary>A general load failure of the ad network.</summary>
    public const int Unspecified = -5001;

    public int MediatedCode { get; init; }

    public string MediatedMessage { get; init; } = "";

    public string LoadFailureDetails { get; init; } = "";
}
