/*
 * Fills one row with a card for the events in its data. Setup hides the cards left from earlier
 * data, then shows and fills those it needs, while GetCard creates a card the first time its
 * layout is asked for and keeps it for later setups.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>Shows events side by side in one row, so that the matches stay visible. A single event fills the row.</summary>
public sealed class LobbyFeaturesCellView : BaseScrollerCellView<LobbyFeaturesCellData>
{
    private readonly Dictionary<string, CarouselScrollerItem> _cards = [];

    public override void Setup(BaseScrollerCellData? cellData)
    {
        base.Setup(cellData);
        foreach (var card in _cards.Values)
        {
            card.SceneObject.SetActive(false);
        }

        List<OpenEvent> features = data?.Features ?? [];
        foreach (var timed in features)
        {
            // Only a lone event may use its wide layout, and without one it falls back to the
            // normal layout. GetFeatures leaves out events whose CardAboveMatches is null.
            var card = GetCard((features.Count == 1 ? timed.WideCardAboveMatches : null) ?? timed.CardAboveMatches!);
            card.SceneObject.SetActive(true);
            card.SceneObject.MoveToFront();
            card.Setup(new CarouselScrollerItemData { Card = timed.Card });
        }
    }

    private CarouselScrollerItem GetCard(string layout)
    {
        if (!_cards.TryGetValue(layout, out var card))
        {
            _cards[layout] = card = ServiceLocator.AssetManager.LoadTemplate<CarouselScrollerItem>(layout).SceneObject.Clone(SceneObject).GetComponent<CarouselScrollerItem>()!;
            card.SceneObject.GetOrAddComponent<LayoutItem>().Grow = 1;
        }

        return card;
    }
}
