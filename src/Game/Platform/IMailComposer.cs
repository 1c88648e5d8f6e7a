namespace Studio.Game;

/// <summary>The player's mail program.</summary>
public interface IMailComposer
{
    /// <summary>Opens a new mail. Whether the player sends it is not known.</summary>
    void Compose(MailMessage message);
}
