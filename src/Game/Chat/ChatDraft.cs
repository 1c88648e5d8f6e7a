namespace Studio.Game;

/// <summary>What the player has begun to say to the team.</summary>
public sealed class ChatDraft
{
    public string Text { get; set; } = "";
}
