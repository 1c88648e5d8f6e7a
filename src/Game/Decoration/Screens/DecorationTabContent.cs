namespace Studio.Game;

/// <summary>The lobby's tab in which players build their worlds.</summary>
public sealed class DecorationTabContent : BaseHomeTabContent
{
    public DecorationBoard Board = null!;

    public override void Display()
    {
        base.Display();
        Board.Open().WrapErrors();
        Stats.Count(StatsAction.build_view_ui);
    }

    private Task OnSettingClicked() => SettingsDialog.Display();
}
