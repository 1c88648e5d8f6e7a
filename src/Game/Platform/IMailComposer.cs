namespace Studio.Game;

/// <summary>The player's mail program.</summary>
public interface IMailComposer
{
    /// <summary>Opens a new mail; false when there is no program for it. Whether the player sends it is not known.</summary>
    bool Compose(MailMessage message);
}
