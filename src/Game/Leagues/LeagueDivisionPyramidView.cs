using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>
/// A list of all tiers, the highest at the top, with the player's avatar next to the player's own. After a season, the avatar moves to the new tier.
/// </summary>
public sealed class LeagueDivisionPyramidView : Component
{
    public ScrollView ScrollRect = null!;
    public LeagueTierListItem TierTemplate = null!;

    /// <summary>The player's avatar.</summary>
    public PlayerProfileWidget You = null!;

    private readonly List<LeagueTierListItem> _items = [];

    /// <summary>Shows the list for a player in the given tier.</summary>
    public void RenderDivisions(string league)
    {
        var service = ServiceLocator.Leagues.Service;
        if (_items.Count == 0)
        {
            foreach (var tier in Enumerable.Reverse(service.Configuration?.Tiers ?? []))
            {
                var item = TierTemplate.SceneObject.Clone(TierTemplate.SceneObject.Parent).GetComponent<LeagueTierListItem>()!;
                item.SceneObject.SetActive(true);
                item.Show(tier);
                _items.Insert(0, item);
            }

            TierTemplate.SceneObject.SetActive(false);
            You.SetupAsMe();
        }

        int mine = service.GetLeagueTierIndex(league);
        for (int i = 0; i < _items.Count; i++)
        {
            _items[i].StateSwitch.State = i == mine ? "current" : i < mine ? "prev" : "next";
        }

        if (_items.Count > 0)
        {
            You.SceneObject.SetParent(_items[mine].YouContainer.SceneObject);
            You.Transform.AnchoredPosition = Vector2.Zero;
            ScrollRect.ScrollTo(_items[mine].SceneObject, 0);
        }
    }

    /// <summary>Moves the player's avatar from the last season's tier to the next season's.</summary>
    public async Task AnimatePerformance(LeagueReward performance)
    {
        RenderDivisions(performance.CompletedLeague);
        if (_items.Count == 0 || performance.NewLeague == performance.CompletedLeague)
        {
            return;
        }

        var next = _items[ServiceLocator.Leagues.Service.GetLeagueTierIndex(performance.NewLeague)];
        await App.Waits.Seconds(0.3);
        You.SceneObject.SetParent(next.YouContainer.SceneObject, keepWorldPlace: true);
        ScrollRect.ScrollTo(next.SceneObject, 0.7f);
        await You.Transform.MoveTo(Vector2.Zero, 0.7f).Ease(Ease.InOutBack).Ended;
        if (!IsDestroyed)
        {
            RenderDivisions(performance.NewLeague);
            next.Badge.Transform.LocalScale = new Vector3(1.3f);
            await next.Badge.Transform.ScaleTo(1, 0.4f).Ease(Ease.OutBack).Ended;
        }
    }
}
