namespace Studio.Game;

/// <summary>Features side by side above the matches, so that these stay in sight. One alone has the whole row.</summary>
public sealed class LobbyFeaturesCellView : BaseScrollerCellView<LobbyFeaturesCellData>
{
    public CarouselScrollerItem SoloChallenge = null!;
    public CarouselScrollerItem PlayOffs = null!;

    public override void Setup(BaseScrollerCellData? cellData)
    {
        base.Setup(cellData);
        Show(SoloChallenge, CarouselItemType.SoloChallengeEvent);
        Show(PlayOffs, CarouselItemType.PlayOffsEvent);
    }

    private void Show(CarouselScrollerItem view, CarouselItemType type)
    {
        bool isThere = data?.Features.Contains(type) == true;
        view.SceneObject.SetActive(isThere);
        if (isThere)
        {
            view.Setup(new CarouselScrollerItemData { type = (int)type });
        }
    }
}
