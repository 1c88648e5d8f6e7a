namespace Studio.Game;

/// <summary>Shows what others may know of a player.</summary>
public sealed class PlayerDetailsDialog : BaseDialog<PlayerDetailsDialogParams>
{
    public TextLabel ScreenNameText = null!;
    public TextLabel LevelLabel = null!;
    public TextLabel LastSeenLabel = null!;
    public TextLabel WordsPlayedLabel = null!;
    public TextLabel ScoreText = null!;
    public PlayerProfileWidget Profile = null!;
    public TeamEmblem TeamEmblem = null!;

    public static Task<bool> Display(PlayerProfile profile) => new PlayerDetailsDialogParams { Profile = profile }.Open();

    protected override void Show()
    {
        var profile = Parameters.Profile;
        profile.ParseIfNecessary();
        ScreenNameText.Text = profile.ScreenName;
        LevelLabel.Text = PlayerProfile.DescribeLevel(profile.IsBot ? profile.Level : profile.XpLevel);
        LastSeenLabel.Text = profile.IsMe ? "" : profile.LastSeenLocalized;
        WordsPlayedLabel.Text = StringUtils.FormatNumber(profile.PlayerStatistics?.GamesPlayed ?? 0);
        ScoreText.Text = StringUtils.FormatNumber(profile.PlayerStatistics?.HighestScore ?? 0);
        Profile.Setup(profile);
        TeamEmblem.LoadEmblem(Feature.IsUnlocked(KnownETs.FeatureTeams) ? profile.GuildId : 0, profile.GuildEmblem).WrapErrors();
    }

    /// <summary>The player's own team opens in place of this dialog, another one above it.</summary>
    private async Task OnTeamsClicked()
    {
        var profile = Parameters.Profile;
        if (profile.GuildId < 1 || !Feature.IsUnlocked(KnownETs.FeatureTeams))
        {
            return;
        }

        if (profile.IsMe)
        {
            Close();
        }

        await TeamInfoDialog.DisplayTeamOf(profile);
    }
}
