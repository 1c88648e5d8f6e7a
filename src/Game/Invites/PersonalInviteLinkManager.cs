using System.Globalization;

namespace Studio.Game;

/// <summary>The link with which a player invites friends. It is made once, and anew when it has been over for a day.</summary>
public sealed class PersonalInviteLinkManager
{
    public const string SourceEmail = "e";
    public const string SourceSMS = "p";
    public const string SourceCopy = "c";
    public const string SourceShare = "s";

    public bool HasShareableLink => GameState.Player.InviteLinkExpires?.ToDateTime() > GameTime.Now;

    /// <summary>Tells whether the services were asked for a new link.</summary>
    public async Task<bool> GenerateInviteLinkIfRequired()
    {
        var player = GameState.Player;
        bool isGood = player.InviteLink.Length > 0 && player.InviteLinkExpires?.ToDateTime() >= GameTime.Now.AddDays(-1);
        if (isGood)
        {
            return false;
        }

        await MakeLink();
        return true;
    }

    /// <summary>Asks the services for a new link, and keeps it if one comes.</summary>
    public async Task MakeLink()
    {
        long id = GameState.Player.Id;
        string invitation = string.Create(CultureInfo.InvariantCulture, $"AppAction={DeepLinkManager.DeepLinkAction_Invite}&PlayerId={id}");

        // Somebody else may play when a slow answer comes.
        if (await ServiceLocator.LinkManager.CreateLink(invitation, isAppLink: true) is { } link && GameState.Player?.Id == id)
        {
            await SaveInviteLinkCommand.Create(link.UniqueID, link.ExpiresOn).Enqueue();
        }
    }

    /// <summary>How the player sent a link, by the letter at its end.</summary>
    public static string ShortSourceToLongSource(string source) => source switch
    {
        SourceEmail => "email",
        SourceSMS => "sms",
        SourceCopy => "clipboard",
        SourceShare => "share",
        _ => "unknown",
    };

    /// <summary>What friends read beside the link.</summary>
    /// <param name="source">The letter of the way that it goes.</param>
    /// <param name="html">For a mail.</param>
    /// <param name="key">Another text than the usual one.</param>
    /// <param name="extra">Fills more places of the text, or the same ones differently.</param>
    public string GetShareBody(string source, bool html, LocalizationKey? key = null, IReadOnlyDictionary<string, string>? extra = null)
    {
        var values = new Dictionary<string, string>
        {
            ["clickUrl"] = $"{GameConstants.AppPageUrl}/{GameState.Player.InviteLink}{source}",
            ["screenName"] = ServiceLocator.Social.Profiles.Me?.ScreenName ?? "",
        };
        foreach (var (name, value) in extra ?? new Dictionary<string, string>())
        {
            values[name] = value;
        }

        return Loc.alize(key?.Sheet ?? LocalizationSheet.General, key?.Key ?? (html ? "invite_copy_html" : "invite_copy"), values);
    }
}
