namespace Studio.Game;

/// <summary>Shows a card of the home screen as a row of a list with its own type of row data.</summary>
public abstract class CardCellView<T> : BaseScrollerCellView<T>
    where T : BaseScrollerCellData
{
    private CarouselScrollerItem? _card;

    public override void Setup(BaseScrollerCellData? cellData)
    {
        base.Setup(cellData);
        if (data is not null)
        {
            var shown = Describe(data);
            _card ??= ServiceLocator.AssetManager.LoadTemplate<CarouselScrollerItem>(shown.Card!.Layout).SceneObject.Clone(SceneObject).GetComponent<CarouselScrollerItem>()!;
            _card.SceneObject.SetActive(true);
            _card.Setup(shown);
            _card.OnRefreshNeeded = RefreshCellView;
        }
    }

    /// <summary>Returns the data of the card for a row.</summary>
    protected abstract CarouselScrollerItemData Describe(T row);
}
