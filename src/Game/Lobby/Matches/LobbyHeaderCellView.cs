namespace Studio.Game;

/// <summary>Shows a headline among the matches.</summary>
public class LobbyHeaderCellView : BaseScrollerCellView<LobbyHeaderCellData>
{
    public TextLabel HeaderLabel = null!;

    public override void Setup(BaseScrollerCellData? cellData)
    {
        base.Setup(cellData);
        HeaderLabel.Text = data?.text ?? "";
    }
}
