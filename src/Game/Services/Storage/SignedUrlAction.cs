namespace Studio.Game;

/// <summary>The access that a signed URL grants.</summary>
public enum SignedUrlAction
{
    Get,
    Post,
}
