using System.Text.Json;
using Studio.Engine;

namespace Studio.Game;

/// <summary>
/// Shows a pack. It opens with a tap or by itself, the cards fly out and turn over, duplicates become stars, and completed pages pay rewards.
/// Everything has already been granted, so the dialog can be closed at any time.
/// </summary>
public sealed partial class CardPackDialog : BaseDialog<CardPackDialogParams>
{
    /// <summary>After this time the pack opens by itself.</summary>
    private const float ClosedSeconds = 0.45f;

    public SceneObject CardPackAnimationContainer = null!;

    /// <summary>Shows the pack's name, then a summary of its contents.</summary>
    public TextLabel TitleText = null!;

    /// <summary>The area for the cards.</summary>
    public RectTransform Table = null!;

    /// <summary>The places for cards, as many as in the largest pack.</summary>
    public List<CardPackPlace> Places = [];

    /// <summary>The light behind each place, shown for a new card that is celebrated.</summary>
    public List<RectTransform> Glories = [];

    /// <summary>The closed pack.</summary>
    public CanvasGroup CardPack = null!;
    public SceneObject FromTarget = null!;

    /// <summary>Covers the screen while the pack is closed. After that, a tap speeds up the cards like all animations in dialogs.</summary>
    public Button TapButton = null!;

    /// <summary>Animates the pack: "Intro", and "open" when it bursts.</summary>
    public ClipPlayer Animator = null!;

    /// <summary>The states have the names of the packs' colours.</summary>
    public StateSwitch CardPackSwitch = null!;
    public SceneObject Flash = null!;
    public Particles Burst = null!;

    /// <summary>Thrown for cards that are celebrated.</summary>
    public Particles Confetti = null!;

    /// <summary>The template for a star that flies to the counter.</summary>
    public SceneObject StarTemplate = null!;
    public TextLabel StarsAmountText = null!;
    public CanvasGroup ContinueButton = null!;
    public CanvasGroup GoToAlbumButton = null!;
    public SceneObject DuplicatedTarget = null!;
    public SceneObject DuplicatedStars = null!;

    public SceneObject SubcategoryCompletedDialog = null!;
    public TextLabel SubcategoryNameText = null!;
    public RectTransform SubcategoryPicture = null!;
    public ShopBundleSingleItem RewardItem = null!;
    public SceneObject AlbumCompletionDialog = null!;
    public List<ShopBundleSingleItem> AlbumRewardItems = [];
    public ResourceWidget GemWidget = null!;

    private List<Grant> _cards = [];
    private TaskCompletionSource? _claimed;
    private int _stars;
    private bool _isOpened;
    private bool _isLeaving;

    /// <summary>If true, the next pack shown above the lobby has a button that opens the album.</summary>
    public static bool EnableGoToAlbumButton
    {
        get => GameApp.Current.Services.Own<AlbumHint>().IsDue;
        set => GameApp.Current.Services.Own<AlbumHint>().IsDue = value;
    }

    /// <summary>Shows the packs among the grants one after the other.</summary>
    public static async Task<bool> Display(IEnumerable<Grant> grants)
    {
        Grant[] packs = [.. grants.Where(grant => grant.GrantType == GrantType.AlbumCardPackGrant)];
        for (int i = 0; i < packs.Length; i++)
        {
            await Display(packs[i], lastPackInRow: i == packs.Length - 1);
        }

        return true;
    }

    /// <summary>Completes when the player closes the dialog. Shows nothing for a pack that wasn't opened.</summary>
    public static Task<bool> Display(Grant albumPackGrant, bool lastPackInRow)
    {
        if (string.IsNullOrEmpty(albumPackGrant.MetaData))
        {
            return Task.FromResult(false);
        }

        var opened = JsonSerializer.Deserialize<AlbumEventManager.AlbumCardPackGrantMetaData>(albumPackGrant.MetaData)!;
        return new CardPackDialogParams { AlbumPackGrant = albumPackGrant, Opened = opened, LastPackInRow = lastPackInRow, Flight = new(RewardsOf(opened)) }.Open();
    }

    /// <summary>The back key doesn't skip the rewards that the pack has paid.</summary>
    public override void OnEscapePressed()
    {
        if (_isLeaving)
        {
            _claimed?.TrySetResult();
        }
        else
        {
            OnContinueCardPackButtonClick();
        }
    }

    protected override void Show()
    {
        Places.ForEach(place => place.SceneObject.SetActive(false));
        // The best card comes last. If a new card is in the pack twice, the first one is shown as new.
        Grant[] cards = [.. Parameters.AlbumPackGrant.NestedGrants.Where(grant => grant.GrantType == GrantType.AlbumSingleCardGrant)];
        var news = cards.Where(card => !IsDuplicate(card)).Select(card => card.GrantSubjectId).ToHashSet();
        _cards =
        [
            .. cards.OrderBy(card => news.Contains(card.GrantSubjectId)).ThenBy(card => AlbumCardDraw.StarsOf(card.GrantSubjectId))
                .ThenBy(card => card.GrantSubjectId).ThenBy(IsDuplicate),
        ];
        _stars = Parameters.Opened.StarsBefore;
        StarsAmountText.Text = StringUtils.FormatNumber(_stars);
        TitleText.Text = Loc.alize(ET.GetName(Parameters.AlbumPackGrant.GrantSubjectId));
        CardPackSwitch.SetState(Parameters.Opened.CardPackType.ToString());
        GemWidget.Init(KnownETs.Gems);
        Animator.Play("Intro");
        ServiceLocator.Sound.PlayClip("AlbumReward");
        OpenAlone().WrapErrors();
    }

    private static AlbumEventComponent? AlbumOf(AlbumEventManager.AlbumCardPackGrantMetaData opened) => ET.Get(opened.EventEtid)?.Components?.AlbumEvent;

    /// <summary>Returns the rewards for pages and the album that this pack has completed.</summary>
    private static IEnumerable<Grant> RewardsOf(AlbumEventManager.AlbumCardPackGrantMetaData opened)
    {
        if (AlbumOf(opened) is not { } album)
        {
            return [];
        }

        var pages = opened.NewlyCompletedSubcategoryIndexes.Where(index => index < album.AlbumSubcategories.Count)
            .Select(index => album.AlbumSubcategories[index].SubcategoryCompletionReward).OfType<Grant>();
        return opened.AlbumRewardGiven ? pages.Concat(AlbumEventManager.GetCompletionRewards(album, opened.PrizeDie)) : pages;
    }

    private async Task OpenAlone()
    {
        await Wait(ClosedSeconds);
        OpenPack();
    }

    private void OpenPack()
    {
        if (!_isOpened)
        {
            _isOpened = true;
            TapButton.Enabled = false;
            ServiceLocator.Sound.PlayClip("AlbumOpen");
            Deal().WrapErrors();
        }
    }

    private void OnContinueCardPackButtonClick()
    {
        if (Parameters.Opened.NewlyCompletedSubcategoryIndexes.Count == 0)
        {
            Close();
        }
        else if (!_isLeaving)
        {
            _isLeaving = true;
            ShowPageRewards().WrapErrors();
        }
    }

    private void OnGoToTheAlbumClick() => LobbyScreenView.GoTo("album");

    private void OnClaimSubcategoryRewardClick() => _claimed?.TrySetResult();

    private void OnAlbumRewardsClaimClick() => _claimed?.TrySetResult();

    private async Task ShowPageRewards()
    {
        CardPackAnimationContainer.SetActive(false);
        if (AlbumOf(Parameters.Opened) is not { } album)
        {
            Close();
            return;
        }

        GemWidget.SceneObject.SetActive(true);
        foreach (int index in Parameters.Opened.NewlyCompletedSubcategoryIndexes.Where(index => index < album.AlbumSubcategories.Count))
        {
            var page = album.AlbumSubcategories[index];
            SubcategoryNameText.Text = Loc.Named(page.Name);
            ServiceLocator.UI.SetImage(SubcategoryPicture, page.DisplayAsset).WrapErrors();
            RewardItem.SceneObject.SetActive(page.SubcategoryCompletionReward is { } reward && RewardItem.Load(reward, includeX: true));
            await Celebrate(SubcategoryCompletedDialog);
        }

        if (Parameters.Opened.AlbumRewardGiven)
        {
            var rewards = AlbumEventManager.GetCompletionRewards(album, Parameters.Opened.PrizeDie);
            for (int i = 0; i < AlbumRewardItems.Count; i++)
            {
                AlbumRewardItems[i].SceneObject.SetActive(i < rewards.Count && AlbumRewardItems[i].Load(rewards[i], includeX: true));
            }

            await Celebrate(AlbumCompletionDialog);
        }

        await WhileOpen(Parameters.Flight.SendAll([RewardItem, .. AlbumRewardItems]));
        Close();
    }

    /// <summary>Shows a panel until its button is tapped.</summary>
    private async Task Celebrate(SceneObject panel)
    {
        _claimed = new TaskCompletionSource();
        panel.SetActive(true);
        panel.Transform.SafeSetScale(0.7f);
        panel.Transform.ScaleTo(1, 0.4f).Ease(Ease.OutBack);
        ServiceLocator.Sound.PlayClip("LevelComplete");
        await WhileOpen(_claimed.Task);
        panel.SetActive(false);
    }

    private sealed class AlbumHint
    {
        public bool IsDue { get; set; }
    }
}
