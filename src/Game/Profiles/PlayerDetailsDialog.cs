/*
 * Fills the dialog in up to two passes: Show renders the given profile at once, then Refresh loads
 * a newer one and renders again. Render keeps what it shows in _profile, which the click handlers
 * and Refresh read, so they act on the latest version. Bots and the player's own profile are not
 * reloaded.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>Shows a player's public profile.</summary>
public sealed class PlayerDetailsDialog : BaseDialog<PlayerDetailsDialogParams>
{
    public TextLabel ScreenNameText = null!;
    public TextLabel LevelLabel = null!;
    public TextLabel LastSeenLabel = null!;
    public TextLabel WordsPlayedLabel = null!;
    public TextLabel ScoreText = null!;
    public PlayerProfileWidget Profile = null!;
    public TeamEmblem TeamEmblem = null!;

    /// <summary>Opens the menu for reporting or blocking the player.</summary>
    public SceneObject MoreButton = null!;

    private PlayerProfile _profile = null!;

    public static Task<bool> Display(PlayerProfile profile) => new PlayerDetailsDialogParams { Profile = profile }.Open();

    protected override void Show()
    {
        // Must come before Refresh, which takes the player's id from _profile.
        Render(Parameters.Profile);
        Refresh().WrapErrors();
    }

    private void Render(PlayerProfile profile)
    {
        _profile = profile;
        // For the player's own profile, passing metadata forces a new parse; null parses the
        // received metadata only if that hasn't happened yet.
        profile.ParseIfNecessary(profile.IsMe ? ServiceLocator.GameProfileManager.GetMetaAndLevel().Meta : null);
        ScreenNameText.Text = profile.ScreenName;
        // Parsing skips bots, so their XpLevel stays 0 and Level is used instead.
        LevelLabel.Text = PlayerProfile.DescribeLevel(profile.IsBot ? profile.Level : profile.XpLevel);
        LastSeenLabel.Text = profile.LastSeenLocalized;
        var play = profile.IsBot ? BotManager.DescribePlay(profile) : profile.PlayerStatistics;
        WordsPlayedLabel.Text = StringUtils.FormatNumber(play?.GamesPlayed ?? 0);
        ScoreText.Text = StringUtils.FormatNumber(play?.HighestScore ?? 0);
        Profile.Setup(profile);
        MoreButton.SetActive(PlayerMenuDialog.IsFor(profile));
        // Id 0 means no team, so a locked team feature looks the same as a player without one.
        TeamEmblem.LoadEmblem(Feature.IsUnlocked(KnownETs.FeatureTeams) ? profile.GuildId : 0, profile.GuildEmblem).WrapErrors();
    }

    /// <summary>Reloads the profile and the online status, since both may have changed.</summary>
    private async Task Refresh()
    {
        long id = _profile.PlayerId;
        var social = ServiceLocator.Social;
        if (_profile is { IsMe: false, IsBot: false } && id > 0 && social.Chat.Enabled)
        {
            await WhileOpen(Task.WhenAll(social.Chat.DoPresenceSubscribe([id]), social.Profiles.LoadPlayerProfiles([id], anew: true)));
            Render(social.Profiles.GetCachedProfile(id) ?? _profile);
        }
    }

    private async Task OnMoreClicked()
    {
        // True means that the picture was reported, so the profile is drawn again, unless this
        // dialog was closed meanwhile.
        if (await PlayerMenuDialog.Display(_profile) && !IsClosed)
        {
            Render(_profile);
        }
    }

    /// <summary>Opens the player's team. For the player's own team, this dialog is closed first; other teams open above it.</summary>
    private async Task OnTeamsClicked()
    {
        if (_profile.GuildId < 1 || !Feature.IsUnlocked(KnownETs.FeatureTeams))
        {
            return;
        }

        if (_profile.IsMe)
        {
            Close();
        }

        await TeamInfoDialog.DisplayTeamOf(_profile);
    }
}
