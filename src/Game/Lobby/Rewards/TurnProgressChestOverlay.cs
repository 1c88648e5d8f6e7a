using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>
/// A full-screen chest. It drops in and opens when tapped or automatically, its rewards fly out one by one, and another tap sends them into their
/// purses.
/// </summary>
public sealed class TurnProgressChestOverlay : Component
{
    private const float RewardSeconds = 0.55f;
    private const float RewardStep = 0.28f;
    private const int MostInLine = 4;

    /// <summary>The maximum number of prizes in a row if there are parts of dice, which are wider.</summary>
    private const int MostPartsInLine = 3;

    /// <summary>The type of chest: "wood", "silver", "gold" or "royal".</summary>
    public StateSwitch ChestSwitch = null!;

    /// <summary>Plays the clips "intro", "wait" and "open".</summary>
    public ClipPlayer ChestAnimator = null!;
    public SceneObject Closed = null!;
    public SceneObject Opened = null!;
    public Particles Glitter = null!;

    /// <summary>The rows of rewards.</summary>
    public List<SceneObject> RewardLayoutContainer = [];
    public ChestOpenedRewardItem RewardTemplate = null!;
    public ChestTilePart TilePartTemplate = null!;
    public SceneObject TapToOpenLabel = null!;

    /// <summary>The button that collects the rewards. It is part of the surrounding dialog.</summary>
    public SceneObject? ChestContinueButton;

    /// <summary>
    /// The time after which the chest opens automatically. 0 if the player has already tapped to open it; negative to wait for a tap.
    /// </summary>
    public float AutoOpenAfterSeconds = 3;

    private readonly CancellationTokenSource _leaving = new();
    private readonly List<ChestOpenedRewardItem> _items = [];
    private readonly List<ChestTilePart> _tileParts = [];
    private TaskCompletionSource _opened = new();
    private TaskCompletionSource _collected = new();

    /// <summary>The rewards that are shown, without parts of dice.</summary>
    public IReadOnlyList<ChestOpenedRewardItem> RewardItems => _items;

    /// <summary>How much the completed dice add to the collection level.</summary>
    public int TilePartsCollectionIncrease => _tileParts.Count(part => part.IsComplete) * ServiceLocator.CollectionLevelManager.CollectionLevelTuning.CollectionLevelIncreases.FirstOrDefault();

    private List<SceneObject> Prizes => [.. _tileParts.Select(part => part.SceneObject), .. _items.Select(item => item.SceneObject)];

    /// <summary>
    /// Shows a chest with its rewards. Completes when the player has collected them and they start to fly into the purses. Cancelled if the scene
    /// ends.
    /// </summary>
    public async Task DisplayCollectionReward(string chestType, IList<Grant> grants, RewardFlight flight)
    {
        SceneObject.SetActive(true);
        ChestSwitch.State = ChestSwitch.HasState(chestType) ? chestType : "gold";
        Closed.SetActive(true);
        Opened.SetActive(false);
        ChestContinueButton.SafeSetActive(false);
        TapToOpenLabel.SetActive(false);
        RenderRewards(grants);
        (_opened, _collected) = (new(), new());
        await PlayChestAppear();
        await (AutoOpenAfterSeconds < 0 ? _opened.Task : GameApp.Current.Waits.AtMost(AutoOpenAfterSeconds, _opened.Task)).WaitAsync(_leaving.Token);
        await OnOpened();
        await _collected.Task.WaitAsync(_leaving.Token);
        flight.SendAll(_items).WrapErrors();
    }

    public void Hide() => SceneObject.SetActive(false);

    /// <summary>Opens the chest, or collects the rewards once all are shown. Speeds up the animations in between.</summary>
    public void OnTapped()
    {
        if (TapToOpenLabel.ActiveSelf)
        {
            _opened.TrySetResult();
        }
        else if (ChestContinueButton?.ActiveSelf == true)
        {
            OnCollectClicked();
        }
        else
        {
            App.Clock.Hurry();
        }
    }

    public void OnCollectClicked() => _collected.TrySetResult();

    protected override void OnDestroy() => _leaving.Cancel();

    private async Task PlayChestAppear()
    {
        ChestAnimator.Play("intro");
        await Wait(0.35);
        ServiceLocator.Sound.PlayClip("ChestAppear");
        if (AutoOpenAfterSeconds != 0)
        {
            await Wait(0.25);
            TapToOpenLabel.SetActive(true);
            ChestAnimator.Play("wait");
        }
    }

    private Task Wait(double seconds) => GameApp.Current.Waits.Seconds(seconds).WaitAsync(_leaving.Token);

    private void RenderRewards(IList<Grant> grants)
    {
        Prizes.ForEach(prize => prize.Destroy());
        _items.Clear();
        _tileParts.Clear();
        foreach (var tile in grants.Where(grant => grant.GrantType == GrantType.TilePartGrant && grant.GrantSubjectId > 0).GroupBy(grant => grant.GrantSubjectId))
        {
            var part = TilePartTemplate.SceneObject.Clone(RewardLayoutContainer[0]).GetComponent<ChestTilePart>()!;
            part.SceneObject.SetActive(true);
            part.Setup(tile.Key, tile.Sum(grant => grant.GrantAmount));
            _tileParts.Add(part);
        }

        foreach (var grant in grants.Where(grant => grant.GrantType != GrantType.TilePartGrant))
        {
            var item = RewardTemplate.SceneObject.Clone(RewardLayoutContainer[0]).GetComponent<ChestOpenedRewardItem>()!;
            if (item.Render(grant, includeAmtX: false))
            {
                _items.Add(item);
                item.SceneObject.SetActive(true);
            }
            else
            {
                item.SceneObject.Destroy();
            }
        }

        var prizes = Prizes;
        int most = _tileParts.Count > 0 ? MostPartsInLine : MostInLine;
        int lines = Math.Clamp((prizes.Count + most - 1) / most, 1, RewardLayoutContainer.Count);
        for (int i = 0; i < prizes.Count; i++)
        {
            prizes[i].SetParent(RewardLayoutContainer[i * lines / prizes.Count]);
            prizes[i].Transform.SafeSetScale(0);
        }

        for (int i = 0; i < RewardLayoutContainer.Count; i++)
        {
            RewardLayoutContainer[i].SetActive(i < lines);
            RewardLayoutContainer[i].Transform.SafeSetScale(GetSize(prizes.Count));
        }
    }

    /// <summary>Returns the scale of the prizes. Fewer prizes are larger.</summary>
    internal static float GetSize(int prizes) => prizes switch { 1 => 1.9f, 2 => 1.45f, 3 => 1.1f, _ => 1 };

    /// <summary>Opens the chest, and lets the rewards fly to their places.</summary>
    private async Task OnOpened()
    {
        TapToOpenLabel.SetActive(false);
        ServiceLocator.Sound.PlayClip("ChestOpen");
        Closed.SetActive(false);
        Opened.SetActive(true);
        ChestAnimator.Play("open");
        Glitter.Play();
        var prizes = Prizes;
        for (int i = 0; i < prizes.Count; i++)
        {
            var place = prizes[i].Transform;
            float delay = 0.2f + RewardStep * i;
            var way = new Vector2(ChestAnimator.Transform.Position.X - place.Position.X, ChestAnimator.Transform.Position.Y - place.Position.Y);
            var picture = place.SceneObject.Children[0].Transform;
            var home = picture.AnchoredPosition;
            picture.AnchoredPosition = home + way;
            picture.MoveTo(home, RewardSeconds).Ease(Ease.OutCubic).Delay(delay);
            place.ScaleTo(1, RewardSeconds).Ease(Ease.OutBack).Delay(delay);
            Tween.Call(delay, () => ServiceLocator.Sound.PlayClip("StarAppear")).On(place.SceneObject);
        }

        // The player can continue before the last reward has reached its place.
        await Wait(0.2 + RewardSeconds / 2 + RewardStep * Math.Max(0, prizes.Count - 1));
        bool isAlone = _tileParts.Count(part => part.IsComplete) == 1 && !RewardLayoutContainer[1].ActiveSelf;
        foreach (var part in _tileParts)
        {
            await part.Join(isAlone).WaitAsync(_leaving.Token);
        }

        ChestContinueButton.SafeSetActive(true);
    }
}
