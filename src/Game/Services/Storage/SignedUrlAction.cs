namespace Studio.Game;

/// <summary>What a signed address allows.</summary>
public enum SignedUrlAction
{
    Get,
    Post,
}
