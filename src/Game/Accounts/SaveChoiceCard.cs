/*
 * Fills one card of SaveChoiceDialog: the dialog calls Show with the save's player, then SetChosen
 * on both cards with opposite values, and reads IsChosen when the player confirms.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>Shows one of two saves: the progress, and when it was last played.</summary>
public sealed class SaveChoiceCard : Component
{
    public TextLabel MatchesText = null!;
    public TextLabel GemsText = null!;
    public TextLabel TimeText = null!;
    public StateSwitch ChosenSwitch = null!;

    public bool IsChosen { get; private set; }

    public void Show(Player player)
    {
        MatchesText.Text = StringUtils.FormatNumber(player.PlayerStats?.GamesPlayed ?? 0);
        GemsText.Text = StringUtils.FormatNumber(player.Wallet.GetValueOrDefault(KnownETs.Gems));
        TimeText.Text = player.LastPlayedOn is { } time ? Format(GameTime.ToLocal(time)) : "–";
    }

    public void SetChosen(bool isChosen)
    {
        IsChosen = isChosen;
        ChosenSwitch.SafeSetState(isChosen ? "chosen" : "other");
    }

    private static string Format(DateTime time)
    {
        var culture = LocaleUtils.Culture;
        // Shortens the month but keeps the culture's order of day and month: "MMMM d" becomes "MMM
        // d", so US English shows "Sep 5", with the short time on a second line.
        return time.ToString(culture.DateTimeFormat.MonthDayPattern.Replace("MMMM", "MMM", StringComparison.Ordinal), culture) + "\n" + time.ToString("t", culture);
    }
}
