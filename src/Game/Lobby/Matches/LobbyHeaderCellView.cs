namespace Studio.Game;

/// <summary>Shows a heading in the match list.</summary>
public class LobbyHeaderCellView : BaseScrollerCellView<LobbyHeaderCellData>
{
    public TextLabel HeaderLabel = null!;

    public override void Setup(BaseScrollerCellData? cellData)
    {
        base.Setup(cellData);
        HeaderLabel.Text = data?.text ?? "";
    }
}
