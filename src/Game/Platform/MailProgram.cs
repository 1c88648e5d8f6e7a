namespace Studio.Game;

/// <summary>Opens the desktop's mail program through a mailto link, which supports only plain text.</summary>
public sealed class MailProgram : IMailComposer
{
    public bool Compose(MailMessage message)
    {
        string body = message.IsHtml ? message.Body.Replace("<br/>", "\n", StringComparison.Ordinal) : message.Body;
        return GameApp.Current.Engine?.Host.OpenUrl(
            $"mailto:{message.Recipient}?subject={Uri.EscapeDataString(message.Subject)}&body={Uri.EscapeDataString(body.ReplaceLineEndings("\r\n"))}") == true;
    }
}
