using System.Text.Json;
using Studio.Engine;

namespace Studio.Game;

/// <summary>
/// Shows a pack: it opens by a tap or by itself, the cards fly out and turn, duplicates become stars, and completed pages pay. The
/// player has all of it already, so the dialog can end at any moment.
/// </summary>
public sealed partial class CardPackDialog : BaseDialog<CardPackDialogParams>
{
    /// <summary>After so long the pack opens by itself.</summary>
    private const float ClosedSeconds = 0.45f;

    public SceneObject CardPackAnimationContainer = null!;

    /// <summary>Names the pack, and then tells what was in it.</summary>
    public TextLabel TitleText = null!;

    /// <summary>The room that the cards have.</summary>
    public RectTransform Table = null!;

    /// <summary>The places of the cards, as many as the largest pack has.</summary>
    public List<CardPackPlace> Places = [];

    /// <summary>The light behind each place, which shines for a great new card.</summary>
    public List<RectTransform> Glories = [];

    /// <summary>The closed pack.</summary>
    public CanvasGroup CardPack = null!;
    public SceneObject FromTarget = null!;

    /// <summary>Covers the screen while the pack is closed. After that a tap hurries the cards, as all that moves in dialogs.</summary>
    public Button TapButton = null!;

    /// <summary>Moves the pack: "Intro", and "open" by which it bursts.</summary>
    public ClipPlayer Animator = null!;

    /// <summary>Named as the colours of packs.</summary>
    public StateSwitch CardPackSwitch = null!;
    public SceneObject Flash = null!;
    public Particles Burst = null!;

    /// <summary>The confetti for great cards.</summary>
    public Particles Confetti = null!;

    /// <summary>Flies into the counter, once for each star.</summary>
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

    /// <summary>The next pack that is shown over the lobby leads to the album.</summary>
    public static bool EnableGoToAlbumButton
    {
        get => GameApp.Current.Services.Own<AlbumHint>().IsDue;
        set => GameApp.Current.Services.Own<AlbumHint>().IsDue = value;
    }

    /// <summary>Shows the packs among what the player has got, one after the other.</summary>
    public static async Task<bool> Display(IEnumerable<Grant> grants)
    {
        Grant[] packs = [.. grants.Where(grant => grant.GrantType == GrantType.AlbumCardPackGrant)];
        for (int i = 0; i < packs.Length; i++)
        {
            await Display(packs[i], lastPackInRow: i == packs.Length - 1);
        }

        return true;
    }

    /// <summary>Ends when the player has closed it. A pack that was not opened has nothing to show.</summary>
    public static Task<bool> Display(Grant albumPackGrant, bool lastPackInRow)
    {
        if (string.IsNullOrEmpty(albumPackGrant.MetaData))
        {
            return Task.FromResult(false);
        }

        var opened = JsonSerializer.Deserialize<AlbumEventManager.AlbumCardPackGrantMetaData>(albumPackGrant.MetaData)!;
        return new CardPackDialogParams { AlbumPackGrant = albumPackGrant, Opened = opened, LastPackInRow = lastPackInRow, Flight = new(RewardsOf(opened)) }.Open();
    }

    /// <summary>What the pack has paid is shown to who goes back, too.</summary>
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
        // The best one comes last. A card that is new and lies in the pack twice is first seen as the new one.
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

    /// <summary>What the pages and the album have paid with this pack.</summary>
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
