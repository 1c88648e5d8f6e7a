/*
 * Display packs the outcome and the division into the parameters and opens the dialog; Show
 * derives the texts and the badge from them.
 */
using System.Globalization;

namespace Studio.Game;

/// <summary>Celebrates a promotion or a championship.</summary>
public sealed class ZomperSeasonsCelebrationDialog : BaseDialog<ZomperSeasonsDialogParams>
{
    public TextLabel TitleText = null!;
    public TextLabel SubtitleText = null!;
    public StateSwitch DivisionBadge = null!;

    /// <summary>Ends when the player goes on.</summary>
    /// <param name="outcome">Champion or promoted.</param>
    /// <param name="division">Where the season was played.</param>
    public static Task<bool> Display(ZomperSeasonsOutcome outcome, int division) =>
        new ZomperSeasonsDialogParams(nameof(ZomperSeasonsCelebrationDialog)) { Outcome = outcome, Division = division }.Open();

    protected override void Show()
    {
        bool isChampion = Parameters.Outcome == ZomperSeasonsOutcome.Champion;
        // A promotion leads to the next lower number: whoever played in division 5 sees 4 in the
        // text and on the badge, while a champion sees the division played in. Each outcome but
        // Champion counts as a promotion here, so callers must pass only these two.
        int division = isChampion ? Parameters.Division : Parameters.Division - 1;
        TitleText.Text = Loc.alize("zomper_seasons_congratulations");
        SubtitleText.Text = Loc.alize(isChampion ? "zomper_seasons_champion_of" : "zomper_seasons_promoted_to", "division", division.ToString(CultureInfo.CurrentCulture));
        DivisionBadge.SetState(DivisionBadges.StateOf(division));
    }
}
