namespace Studio.Game;

/// <summary>A draft mail. The player can edit it before sending it.</summary>
public sealed record MailMessage(string Recipient, string Subject, string Body)
{
    /// <summary>True if the body contains HTML tags.</summary>
    public bool IsHtml { get; init; }
}
