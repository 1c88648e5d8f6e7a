/*
 * Copies a player's profile into the labels of a dialog, once, when it is shown. Display passes
 * the profile in through the parameters; Show has it parsed if necessary before reading from it.
 */
using System.Globalization;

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
        // A level below 1 is shown as 1.
        LevelLabel.Text = Loc.alize("level_label", "levelNum", Write(Math.Max(1, profile.XpLevel)));
        LastSeenLabel.Text = profile.IsMe ? "" : profile.LastSeenLocalized;
        // A profile without statistics shows 0 here and for the highest score.
        WordsPlayedLabel.Text = Write(profile.PlayerStatistics?.GamesPlayed ?? 0);
        ScoreText.Text = Write(profile.PlayerStatistics?.HighestScore ?? 0);
        Profile.Setup(profile);
        // Not awaited, so the rest of the dialog doesn't wait for the emblem.
        TeamEmblem.LoadEmblem(profile.GuildId, profile.GuildEmblem).WrapErrors();
    }

    /// <summary>
    /// Groups digits as the current culture does: 12345 becomes 12,345 in US English.
    /// </summary>
    private static string Write(int number) => number.ToString("N0", CultureInfo.CurrentCulture);
}
