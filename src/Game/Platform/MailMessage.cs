namespace Studio.Game;

/// <summary>A mail as the game would like it; the player may change and must send it.</summary>
public sealed record MailMessage(string Recipient, string Subject, string Body)
{
    /// <summary>The body has tags.</summary>
    public bool IsHtml { get; init; }
}
