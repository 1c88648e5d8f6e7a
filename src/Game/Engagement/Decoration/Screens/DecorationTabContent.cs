/*
 * Opens the decoration board whenever the tab is displayed, with the tutorial before it the first
 * time.
 */
namespace Studio.Game;

/// <summary>The lobby's tab in which players build their worlds.</summary>
public sealed class DecorationTabContent : BaseHomeTabContent
{
    private const string TutorialFlag = "decorate_tutorial";

    public DecorationBoard Board = null!;

    public override void Display()
    {
        base.Display();
        if (GameState.Player.GetFlag(TutorialFlag, 0) == 0)
        {
            DecorationBoard.ShowTutorial("FTUE");
            // Set right after the tutorial is called up, so later displays read 1 and skip it.
            SetFlagCommand.Create(TutorialFlag, 1).Enqueue().WrapErrors();
        }

        Board.Open().WrapErrors();
        Stats.Count(StatsAction.build_view_ui);
    }

    private Task OnSettingClicked() => SettingsDialog.Display();
}
