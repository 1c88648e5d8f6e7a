namespace Studio.Game;

/// <summary>The lobby's tab for building worlds.</summary>
public sealed class DecorationTabContent : BaseHomeTabContent
{
    public DecorationBoard Board = null!;

    public override int FeatureEtid => KnownETs.FeatureDecoration;

    /// <summary>The number of pieces that the player can build.</summary>
    public override int News => IsOpen ? 0 : DecorationWorlds.News;

    public override void Display()
    {
        base.Display();
        Board.Open().WrapErrors();
        Stats.Count(StatsAction.build_view_ui);
    }

    private Task OnSettingClicked() => SettingsDialog.Display();
}
