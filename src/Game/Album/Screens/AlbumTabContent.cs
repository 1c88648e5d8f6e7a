using Studio.Engine;

namespace Studio.Game;

/// <summary>The lobby's album tab: its pages, the player's progress, the rewards, and the remaining time.</summary>
public sealed class AlbumTabContent : BaseHomeTabContent
{
    public List<AlbumSubcategoryCardUI> SubcategoryCards = [];
    public AlbumSubcategoryCardsOverlay Overlay = null!;

    /// <summary>The icons and amounts of the rewards for the whole album.</summary>
    public List<RectTransform> RewardIcons = [];
    public List<TextLabel> RewardAmounts = [];
    public ProgressBar CompletionBar = null!;

    /// <summary>"in_progress" or "completed".</summary>
    public StateSwitch CompletionSwitch = null!;
    public TextLabel StarsAmountText = null!;

    /// <summary>Shown if the player has enough stars for a pack.</summary>
    public SceneObject AlbumExchangeStarsWarning = null!;

    /// <summary>Opens the wheel of free packs while there are cards to find.</summary>
    public SceneObject FreePacksButton = null!;

    /// <summary>Shown if the wheel of free packs can be spun.</summary>
    public SceneObject FreePacksBadge = null!;
    public TextLabel EventExpireTimeText = null!;

    private readonly Pulse _looks = new(0.5);
    private AlbumEventComponent? _album;

    public override int FeatureEtid => KnownETs.FeatureAlbum;

    /// <summary>True if an album is active and the player has started it.</summary>
    public override bool CanOpen => Albums.ShouldShowAlbumFeature();

    /// <summary>The number of cards that the player hasn't looked at.</summary>
    public override int News => CanOpen ? Albums.GetNumOfNewCards(Albums.GetActiveAlbumEvent()!) : 0;

    private static AlbumEventManager Albums => ServiceLocator.AlbumEventManager;

    public override void Init(TabButton button)
    {
        base.Init(button);
        SubcategoryCards.ForEach(card => card.Init(this));
        Overlay.Init(this);
    }

    public override void Display()
    {
        base.Display();
        Overlay.Hide();
        _album = Albums.GetActiveAlbumEvent();
        if (_album is null)
        {
            Expire();
            return;
        }

        ShowRewards(_album);
        RefreshAfterPackOpen();
        ShowFreePacks(_album);
        Countdown.Begin(EventExpireTimeText, AlbumEventManager.GetEnd(_album), Expire);
        ServiceLocator.UXScripts.LookForAndStartScripts(UxScriptContext.AlbumEventContext);
    }

    /// <summary>The back key first closes the open page.</summary>
    public override bool OnEscapePressed()
    {
        bool isOpen = Overlay.SceneObject.ActiveSelf;
        Overlay.Hide();
        return isOpen;
    }

    public void ShowAlbumSubcategoryCards(AlbumEventComponent album, int albumSubcategoryIndex) => Overlay.Show(album, albumSubcategoryIndex);

    public void RefreshSubcategories()
    {
        for (int i = 0; i < SubcategoryCards.Count; i++)
        {
            bool isThere = i < _album?.AlbumSubcategories.Count;
            SubcategoryCards[i].SceneObject.SetActive(isThere);
            if (isThere)
            {
                SubcategoryCards[i].Display(_album!, i);
            }
        }

        GetComponentInParent<LobbyScreenView>()?.UpdateTabBadges();
    }

    public void RefreshAfterPackOpen()
    {
        if (_album is null || IsDestroyed)
        {
            return;
        }

        RefreshSubcategories();
        int owned = Albums.GetOwnedCardsCount(_album);
        int total = Albums.GetAllAlbumEventCardsEtids(_album).Count;
        CompletionBar.Setup(owned, total);
        CompletionSwitch.SetState(owned < total ? "in_progress" : "completed");
        FreePacksButton.SetActive(owned < total && SpawnRewardedVideo.IsPossible);
        StarsAmountText.Text = StringUtils.FormatNumber(Albums.GetAlbumEventState(_album.EventEtid).StarsForExchangeAmount);
        AlbumExchangeStarsWarning.SetActive(Albums.CanExchangeStars(_album));
    }

    public async Task OnHelpClicked()
    {
        await AlbumTutorialDialog.Display();
        ServiceLocator.UXScripts.LookForAndStartScripts(UxScriptContext.AlbumEventContext);
    }

    protected override void Update()
    {
        if (_album is not null && _looks.Beats())
        {
            ShowFreePacks(_album);
        }
    }

    private async Task OnStarsClicked()
    {
        await AlbumEventStarsExchangeDialog.Display();
        RefreshAfterPackOpen();
    }

    private async Task OnGetFreePacksClick()
    {
        await AlbumCardPackPrizeWheel.DisplayAlbumCardPackPrizeWheel();
        RefreshAfterPackOpen();
    }

    private void ShowRewards(AlbumEventComponent album)
    {
        // Players who have completed the album see its own dice, even if they received others.
        var rewards = Albums.IsAlbumCompleted(album) ? [.. album.AlbumCompletionRewards]
            : AlbumEventManager.GetCompletionRewards(album, AlbumEventManager.FindPrizeDie(album, GameState.Player));
        for (int i = 0; i < Math.Min(RewardIcons.Count, rewards.Count); i++)
        {
            var reward = rewards[i];
            ServiceLocator.UI.SetImage(RewardIcons[i], reward.OverrideIcon).WrapErrors();
            RewardAmounts[i].Text = reward.GrantType == GrantType.TileStyleGrant
                ? Loc.alize("album_special_dice")
                : "x" + StringUtils.FormatNumber(reward.GrantAmount);
        }
    }

    private void ShowFreePacks(AlbumEventComponent album) => FreePacksBadge.SetActive(FreePacksButton.ActiveSelf && AlbumCardPackPrizeWheel.NextSpin(album) <= GameTime.Now);

    private void Expire()
    {
        _album = null;
        GetComponentInParent<LobbyScreenView>()?.OnAlbumEventExpired();
    }
}
