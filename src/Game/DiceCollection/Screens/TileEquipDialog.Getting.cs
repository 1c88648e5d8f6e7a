/*
 * Carries a purchase or upgrade from the tap to the redrawn dialog. OnGetTapped checks the cost
 * and holds _isTapping while BuyOrUpgrade sends the command, counts the outcome, celebrates and,
 * if the collection level rose, opens the ladder. Celebrate waits for _seen, which the confirm
 * button and OnEscapePressed complete through OnUpgradedConfirmTapped. Equipping is ignored while
 * _isTapping is set.
 */
using Studio.Engine;

namespace Studio.Game;

// Buys, upgrades and equips the tile.
public sealed partial class TileEquipDialog
{
    private const float GrownScale = 1.2f;

    /// <summary>Replaces the choices during the celebration, so that the dialog keeps its height.</summary>
    public RectTransform CelebrationPlace = null!;

    /// <summary>Rays and confetti around the new tile, with a short text.</summary>
    public SceneObject Celebration = null!;
    public TextLabel TileUpgradedText = null!;

    /// <summary>Ends the celebration.</summary>
    public Button TileUpgradedCtaCg = null!;

    /// <summary>Everything that is hidden during the celebration.</summary>
    public SceneObject Choices = null!;
    public RectTransform TileContainer = null!;

    /// <summary>
    /// Celebrate creates a new one each time, because a completed source can't be waited for again.
    /// </summary>
    private TaskCompletionSource _seen = new();

    private async Task OnGetTapped()
    {
        if (_isTapping)
        {
            return;
        }

        // The player may have spent the resources since the dialog was drawn.
        if (!Offer.CanAfford)
        {
            await TileOutOfResourceDialog.Display(this);
            return;
        }

        _isTapping = true;
        // The flag must be cleared even if the command throws; otherwise both buttons would stay
        // dead and the back key could no longer close the dialog.
        try
        {
            await BuyOrUpgrade();
        }
        finally
        {
            _isTapping = false;
        }
    }

    private async Task OnEquipTapped()
    {
        if (!_isTapping)
        {
            await ServiceLocator.CollectionLevelManager.Equip(Parameters.TileEtid);
            this.Live()?.Render();
        }
    }

    /// <summary>
    /// TrySetResult allows repeated presses, where SetResult would throw on the second.
    /// </summary>
    private void OnUpgradedConfirmTapped() => _seen.TrySetResult();

    private async Task BuyOrUpgrade()
    {
        var result = await BuyOrUpgradeTileCommand.Create(Parameters.TileEtid).Enqueue();
        if (!result.Successful || IsDestroyed)
        {
            return;
        }

        // Read only after the command, so that Level is the one just reached: Count and Celebrate
        // take 1 for a new tile and anything else for an upgrade.
        var offer = Offer;
        await Count(offer);
        await Celebrate(offer);
        // The ladder starts below the current level by this amount: at level 12 with an increase
        // of 2, it first shows 10 and climbs.
        if (result.BuyOrUpgradeTileResult.CollectionLevelIncrease is > 0 and var increase)
        {
            await WhileOpen(CollectionLevelDialog.Display("collection_increase", increase));
        }

        Render();
    }

    /// <summary>A new tile is equipped automatically.</summary>
    private static async Task Count(TileOffer offer)
    {
        bool isNew = offer.Level == 1;
        // Counted after the purchase, so a new tile is included.
        int owned = GameState.Player.CosmeticsState!.TileStates.Count;
        if (isNew)
        {
            await ServiceLocator.CollectionLevelManager.Equip(offer.TileEtid);
            Stats.Count(StatsAction.tile_unlocked, (StatsProp.tile_name, offer.Style!.StatsName), (StatsProp.num_tiles, owned));
        }
        else
        {
            ServiceLocator.CollectionLevelManager.RaiseTileEquipped(offer.TileEtid);
            ServiceLocator.GameProfileManager.UpdateProfileMeta(force: true).WrapErrors();
            Stats.Count(StatsAction.tile_upgraded, (StatsProp.tile_name, offer.Style!.StatsName), (StatsProp.num_tiles, owned), (StatsProp.level, offer.Level));
        }
    }

    private async Task Celebrate(TileOffer offer)
    {
        _seen = new();
        // Takes the taller of both, such as 420 for 300 and 420, and is set before Choices is
        // hidden.
        CelebrationPlace.Height = Math.Max(Celebration.Transform.Height, Choices.Transform.Height);
        CelebrationPlace.SceneObject.SetActive(true);
        Choices.SetActive(false);
        TileContainer.ScaleTo(GrownScale, 0.5f).Ease(Ease.InQuad);
        await Wait(0.5);
        RenderTile(offer);
        TileUpgradedText.Text = Loc.alize(offer.Level == 1 ? "tile_unlocked_exclaim" : $"tile_level_{offer.Level}_exclaim");
        TileUpgradedCtaCg.SafeSetActive(false);
        Celebration.SetActive(true);
        ServiceLocator.Sound.PlayClip("TileBuyUpgrade");
        await Wait(1.5);
        TileUpgradedCtaCg.SafeSetActive(true);
        // The back key may have completed the task during the waits above, in which case this
        // continues at once.
        await WhileOpen(_seen.Task);
        Celebration.SetActive(false);
        CelebrationPlace.SceneObject.SetActive(false);
        Choices.SetActive(true);
        TileContainer.ScaleTo(1, 0.25f);
    }
}
