using Studio.Engine;

namespace Studio.Game;

/// <summary>The ladder of the collection's levels, from the lowest at the bottom, and the rewards that wait on it.</summary>
public sealed class CollectionLevelDialog : BaseDialog<CollectionLevelDialogParameters>
{
    private const float StepSeconds = 0.6f;

    /// <summary>How many rewards are shown above the player's level when the ladder opens.</summary>
    private const int RungsAhead = 3;

    public RecyclingList Scroller = null!;
    public CollectionLevelCellView CollectionLevelTemplate = null!;
    public TextLabel CollectionLevelResource = null!;

    /// <summary>Tells for a moment by how much the level has grown.</summary>
    public TextLabel IncreaseLabel = null!;

    private List<CollectionLevelCellData> _rungs = [];
    private bool _isClaiming;

    /// <summary>The level that is shown; it follows the player's in steps.</summary>
    private int _shownLevel;

    private static int Level => GameState.Player.GetResourceValue(KnownETs.ResourceCollectionLevel, GameTime.Now, includeExpiring: true);

    /// <summary>Ends when the dialog closes.</summary>
    /// <param name="source">Where the player came from.</param>
    /// <param name="collectionIncrease">What the level has just gained, to be celebrated; less than 1 for nothing.</param>
    public static Task<bool> Display(string source, int collectionIncrease) =>
        new CollectionLevelDialogParameters { Source = source, CollectionIncrease = collectionIncrease }.Open();

    protected override void Show()
    {
        Stats.Count(StatsAction.collection_dialog_viewed, (StatsProp.source, Parameters.Source), (StatsProp.collection_level, Level));
        IncreaseLabel.SceneObject.SetActive(false);
        _shownLevel = Math.Max(0, Level - Math.Max(0, Parameters.CollectionIncrease));
        var unlocks = ServiceLocator.CollectionLevelManager.CollectionLevelUnlocks;
        _rungs = [.. unlocks.Select((unlock, i) => new CollectionLevelCellData(this, unlock, i == 0 ? 0 : unlocks[i - 1].CollectionLevelThreshold, IsLeft: i % 2 == 0)).Reverse()];
        Scroller.Show(_rungs, CollectionLevelTemplate, (cell, rung) => cell.Setup(rung));
        Render();
        ScrollToLevel();
        Climb().WrapErrors();
    }

    /// <summary>The rung was reached, as far as the player has seen it.</summary>
    internal bool IsReached(CollectionLevelReward rung) => _shownLevel >= rung.CollectionLevelThreshold;

    /// <summary>How much of the way from the rung below is done.</summary>
    internal float GetProgress(CollectionLevelCellData rung) =>
        Math.Clamp((_shownLevel - rung.Below) / (float)(rung.Unlock.CollectionLevelThreshold - rung.Below), 0, 1);

    /// <summary>Pays a reward that waits, and shows it. One at a time.</summary>
    internal async Task Claim(CollectionLevelCellView cell, CollectionLevelReward rung)
    {
        if (_isClaiming || !GameState.Player.CollectionLevelThresholdsUncollected.ContainsKey(rung.CollectionLevelThreshold))
        {
            return;
        }

        _isClaiming = true;
        try
        {
            var result = await ClaimCollectionLevelCommand.Create(rung.CollectionLevelThreshold).Enqueue();
            if (IsClosed)
            {
                return;
            }

            Scroller.RefreshViews();
            if (rung.TileSetUnlockEtid >= 1)
            {
                await WhileOpen(UnlockTileSetDialog.Display(ET.Get(rung.TileSetUnlockEtid)!));
            }
            else if (rung.Grant.GrantType == GrantType.ResourceGrant)
            {
                Parameters.Flight.Add(result.Given);
                await WhileOpen(Parameters.Flight.SendAll(cell.Live()?.RewardPlace));
            }
            else if (result.Given.Count > 0)
            {
                await WhileOpen(new ChestOverlayDialogParameters { ChestType = rung.ChestType, Grants = [.. result.Given], ShowsCollectionLevel = false, Flight = new(result.Given) }.Open());
            }
        }
        finally
        {
            _isClaiming = false;
        }

        // Parts from a chest may have completed a tile.
        await Climb();
    }

    private void Render()
    {
        CollectionLevelResource.Text = StringUtils.FormatNumber(_shownLevel);
        Scroller.RefreshViews();
    }

    /// <summary>Shows what comes next, but no reward that waits further down stays out of sight.</summary>
    private void ScrollToLevel()
    {
        int next = _rungs.FindLastIndex(rung => !IsReached(rung.Unlock));
        Scroller.JumpTo(Math.Max(0, next - RungsAhead));
        int waiting = _rungs.FindLastIndex(rung => GameState.Player.CollectionLevelThresholdsUncollected.ContainsKey(rung.Unlock.CollectionLevelThreshold));
        if (waiting >= 0)
        {
            float position = Scroller.ScrollPosition;
            Scroller.JumpTo(waiting + 1, viewOffset: 1, cellOffset: 1);
            Scroller.ScrollPosition = Math.Max(position, Scroller.ScrollPosition);
        }
    }

    /// <summary>Takes the shown level to the player's, step by step.</summary>
    private async Task Climb()
    {
        int increase = Level - _shownLevel;
        if (increase > 0)
        {
            IncreaseLabel.Text = "+" + StringUtils.FormatNumber(increase);
            IncreaseLabel.SceneObject.SetActive(true);
            IncreaseLabel.Transform.SafeSetScale(0);
            IncreaseLabel.Transform.ScaleTo(1, 0.4f).Ease(Ease.OutBack);
            await Wait(StepSeconds);
            while (_shownLevel < Level)
            {
                _shownLevel++;
                Render();
                ServiceLocator.Sound.PlayClip(_rungs.Exists(rung => rung.Unlock.CollectionLevelThreshold == _shownLevel) ? "CollectionLevelReward" : "StarAppear");
                await Wait(StepSeconds);
            }

            IncreaseLabel.SceneObject.SetActive(false);
        }

        ServiceLocator.ViewEvents.RaiseEvent(new ViewEvent { CollectionLevelShown = new() });
        ServiceLocator.UXScripts.LookForAndStartScripts(UxScriptContext.CollectionLevelDialogContext);
    }

    private Task OnHelpClicked() => CollectionHelpDialog.Display();
}
