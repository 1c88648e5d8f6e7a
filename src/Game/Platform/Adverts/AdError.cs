namespace Studio.Game;

/// <summary>Why an advert could not be loaded or shown.</summary>
public sealed record AdError(int Code, string Message)
{
    /// <summary>Nobody wants to buy a showing now. That is nobody's fault.</summary>
    public const int NoFill = 204;

    /// <summary>The network's general refusal to load.</summary>
    public const int Unspecified = -5001;

    public int MediatedCode { get; init; }

    public string MediatedMessage { get; init; } = "";

    public string LoadFailureDetails { get; init; } = "";
}
