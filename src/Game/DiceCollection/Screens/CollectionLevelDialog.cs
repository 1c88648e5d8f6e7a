using Studio.Engine;

namespace Studio.Game;

/// <summary>The ladder of collection levels, with the lowest at the bottom, and their rewards.</summary>
public sealed class CollectionLevelDialog : BaseDialog<CollectionLevelDialogParameters>
{
    private const float StepSeconds = 0.6f;

    /// <summary>How many rewards are visible above the player's level when the dialog opens.</summary>
    private const int RungsAhead = 3;

    public RecyclingList Scroller = null!;
    public CollectionLevelCellView CollectionLevelTemplate = null!;
    public TextLabel CollectionLevelResource = null!;

    /// <summary>Briefly shows by how much the level has increased.</summary>
    public TextLabel IncreaseLabel = null!;

    private List<CollectionLevelCellData> _rungs = [];
    private bool _isClaiming;

    /// <summary>The displayed level, which follows the player's step by step.</summary>
    private int _shownLevel;

    private static int Level => GameState.Player.GetResourceValue(KnownETs.ResourceCollectionLevel, GameTime.Now, includeExpiring: true);

    /// <summary>Completes when the dialog closes.</summary>
    /// <param name="source">What has opened the dialog.</param>
    /// <param name="collectionIncrease">The latest increase of the level, which is celebrated. Less than 1 for none.</param>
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

    /// <summary>Returns whether the displayed level has reached this step.</summary>
    internal bool IsReached(CollectionLevelReward rung) => _shownLevel >= rung.CollectionLevelThreshold;

    /// <summary>Returns the progress from the previous step to this one.</summary>
    internal float GetProgress(CollectionLevelCellData rung) =>
        Math.Clamp((_shownLevel - rung.Below) / (float)(rung.Unlock.CollectionLevelThreshold - rung.Below), 0, 1);

    /// <summary>Claims a reward and shows it. Only one at a time.</summary>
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

        // Parts from a chest may have completed a tile, which raises the level.
        await Climb();
    }

    private void Render()
    {
        CollectionLevelResource.Text = StringUtils.FormatNumber(_shownLevel);
        Scroller.RefreshViews();
    }

    /// <summary>Scrolls to the player's level, but not past an unclaimed reward further down.</summary>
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

    /// <summary>Raises the displayed level to the player's, step by step.</summary>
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
