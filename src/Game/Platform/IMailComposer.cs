namespace Studio.Game;

/// <summary>The player's mail program.</summary>
public interface IMailComposer
{
    /// <summary>Opens a new mail. Returns false if there is no mail program. The game doesn't know whether the player sends the mail.</summary>
    bool Compose(MailMessage message);
}
