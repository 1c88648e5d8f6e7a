using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>
/// A chest over the whole screen: it drops in, opens by a tap or by itself, its rewards leap out one by one, and a last tap sends them
/// into their purses.
/// </summary>
public sealed class TurnProgressChestOverlay : Component
{
    private const float RewardSeconds = 0.55f;
    private const float RewardStep = 0.28f;
    private const int MostInLine = 4;

    /// <summary>Parts of dice are wider.</summary>
    private const int MostPartsInLine = 3;

    /// <summary>The look of the chest: "wood", "silver", "gold" or "royal".</summary>
    public StateSwitch ChestSwitch = null!;

    /// <summary>Moves the chest: "intro", "wait" and "open".</summary>
    public ClipPlayer ChestAnimator = null!;
    public SceneObject Closed = null!;
    public SceneObject Opened = null!;
    public Particles Glitter = null!;

    /// <summary>The lines that the rewards stand in.</summary>
    public List<SceneObject> RewardLayoutContainer = [];
    public ChestOpenedRewardItem RewardTemplate = null!;
    public ChestTilePart TilePartTemplate = null!;
    public SceneObject TapToOpenLabel = null!;

    /// <summary>Leads on; the dialog around the chest has it.</summary>
    public SceneObject? ChestContinueButton;

    /// <summary>When the chest opens by itself: 0 for one that the player has already asked to open, below 0 waits for a tap.</summary>
    public float AutoOpenAfterSeconds = 3;

    private readonly CancellationTokenSource _leaving = new();
    private readonly List<ChestOpenedRewardItem> _items = [];
    private readonly List<ChestTilePart> _tileParts = [];
    private TaskCompletionSource _opened = new();
    private TaskCompletionSource _collected = new();

    /// <summary>The rewards in sight.</summary>
    public IReadOnlyList<ChestOpenedRewardItem> RewardItems => _items;

    /// <summary>What the tiles that the chest has completed add to the collection level.</summary>
    public int TilePartsCollectionIncrease => _tileParts.Count(part => part.IsComplete) * ServiceLocator.CollectionLevelManager.CollectionLevelTuning.CollectionLevelIncreases.FirstOrDefault();

    private List<SceneObject> Prizes => [.. _tileParts.Select(part => part.SceneObject), .. _items.Select(item => item.SceneObject)];

    /// <summary>
    /// Shows a chest with what it gave, and sends that to the purses when the player has collected it; then it ends. It is cancelled when
    /// the scene ends.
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

    /// <summary>Opens the chest, and later leaves it. In between it hurries what moves.</summary>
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

    /// <summary>The fewer there are, the larger they are.</summary>
    internal static float GetSize(int prizes) => prizes switch { 1 => 1.9f, 2 => 1.45f, 3 => 1.1f, _ => 1 };

    /// <summary>Each reward leaps out of the chest to its place.</summary>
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

        // Nobody has to wait until the last one lies in its place.
        await Wait(0.2 + RewardSeconds / 2 + RewardStep * Math.Max(0, prizes.Count - 1));
        bool isAlone = _tileParts.Count(part => part.IsComplete) == 1 && !RewardLayoutContainer[1].ActiveSelf;
        foreach (var part in _tileParts)
        {
            await part.Join(isAlone).WaitAsync(_leaving.Token);
        }

        ChestContinueButton.SafeSetActive(true);
    }
}
