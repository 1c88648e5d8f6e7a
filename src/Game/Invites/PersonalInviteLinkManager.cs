using System.Globalization;

namespace Studio.Game;

/// <summary>The player's link for inviting friends. It is created once, and replaced when it expired more than a day ago.</summary>
public sealed class PersonalInviteLinkManager
{
    public const string SourceEmail = "e";
    public const string SourceSMS = "p";
    public const string SourceCopy = "c";
    public const string SourceShare = "s";

    public bool HasShareableLink => GameState.Player.InviteLinkExpires?.ToDateTime() > GameTime.Now;

    /// <summary>Returns whether a new link was requested from the services.</summary>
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

    /// <summary>Requests a new link from the services and saves it.</summary>
    public async Task MakeLink()
    {
        long id = GameState.Player.Id;
        string invitation = string.Create(CultureInfo.InvariantCulture, $"AppAction={DeepLinkManager.DeepLinkAction_Invite}&PlayerId={id}");

        // Another player may be signed in when a slow answer arrives.
        if (await ServiceLocator.LinkManager.CreateLink(invitation, isAppLink: true) is { } link && GameState.Player?.Id == id)
        {
            await SaveInviteLinkCommand.Create(link.UniqueID, link.ExpiresOn).Enqueue();
        }
    }

    /// <summary>Returns how the player has sent a link, given the letter at its end.</summary>
    public static string ShortSourceToLongSource(string source) => source switch
    {
        SourceEmail => "email",
        SourceSMS => "sms",
        SourceCopy => "clipboard",
        SourceShare => "share",
        _ => "unknown",
    };

    /// <summary>Returns the message to friends, including the link.</summary>
    /// <param name="source">The letter for how the message is sent.</param>
    /// <param name="html">True for an HTML mail.</param>
    /// <param name="key">Replaces the default text.</param>
    /// <param name="extra">Additional or replaced placeholder values.</param>
    public string GetShareBody(string source, bool html, LocalizationKey? key = null, IReadOnlyDictionary<string, string>? extra = null)
    {
        var values = new Dictionary<string, string>
        {
            ["clickUrl"] = $"{GameConstants.AppPageUrl}/{GameState.Player.InviteLink}{source}",
            ["screenName"] = ServiceLocator.Social.Profiles.Me?.ScreenNameWithoutSuffix ?? "",
        };
        foreach (var (name, value) in extra ?? new Dictionary<string, string>())
        {
            values[name] = value;
        }

        return Loc.alize(key?.Sheet ?? LocalizationSheet.General, key?.Key ?? (html ? "invite_copy_html" : "invite_copy"), values);
    }
}
