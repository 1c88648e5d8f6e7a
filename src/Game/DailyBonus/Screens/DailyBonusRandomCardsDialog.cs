using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>
/// The daily cards. The player turns one and sees the rewards of the others. After an advert, or for free as a subscriber, the cards are shuffled and
/// the player can turn a second one. Each reward is granted before its card turns.
/// </summary>
public sealed class DailyBonusRandomCardsDialog : BaseDialog<DailyBonusDialogRandomCardsParams>
{
    private const float RestDelay = 0.9f;
    private const float LookSeconds = 2.5f;
    private const float ShuffleStep = 0.05f;
    private const float PileSize = 20;

    private const string AdvertSource = "DailyPuzzle";

    public List<DailyBonusRandomCard> Cards = [];

    /// <summary>Where the cards meet to be shuffled.</summary>
    public RectTransform ShufflePoint = null!;
    public CanvasGroup BottomSectionSubscriber = null!;
    public CanvasGroup BottomSectionNonSubscriber = null!;
    public CanvasGroup BottomSectionOver = null!;

    /// <summary>Shows what to do and, after the last card, when there are new ones.</summary>
    public TextLabel HintText = null!;

    private DailyBonusRandomCard? _primaryCard;
    private bool _isChoosing;
    private bool _isOffering;

    private static bool IsSubscriber => GameState.Player.GratisAccount || GameState.Player.IsSubscriptionActive;

    private int Etid => Parameters.EntityTemplateId;

    private SceneObject Cross => field ??= SceneObject.Find("CloseButton")!;

    private DailyBonusState? State => GameState.Player.DailyBonusManager.GetState(Etid);

    private DailyBonusRandomCardsPersistentState Hand => State?.RandomCards ?? new();

    /// <summary>Deals new cards if they are due, and opens the dialog. Completes when the player closes it.</summary>
    public static async Task<bool> Display(int entityTemplateId, bool fromFtue)
    {
        await UpdateDailyBonusStateCommand.Create(entityTemplateId).Enqueue();
        return await new DailyBonusDialogRandomCardsParams { EntityTemplateId = entityTemplateId, FromFTUE = fromFtue }.Open();
    }

    /// <summary>Turns a card. Ignored while another one is turning.</summary>
    public void OnCardTapped(DailyBonusRandomCard card)
    {
        if (_isChoosing && !ReferenceEquals(card, _primaryCard))
        {
            _isChoosing = false;
            Pick(card).WrapErrors();
        }
    }

    protected override void Show()
    {
        for (int i = 0; i < Cards.Count; i++)
        {
            Cards[i].Init(this, i);
        }

        if (!Hand.FirstCardClaimed)
        {
            Cross.SetActive(false);
            BeginChoice("daily_cards_pick");
            return;
        }

        Parameters.Result = true;
        _primaryCard = Cards[Hand.FirstCardPlayerIndex];
        _primaryCard.RevealAtOnce(Hand.FirstCard, isPicked: true);
        if (Hand.SecondCardClaimed)
        {
            Cards[Hand.SecondCardPlayerIndex].RevealAtOnce(Hand.SecondCard, isPicked: true);
            foreach (var (card, grant) in Cards.Where(card => card.Grant is null).Zip(Hand.MissedCards))
            {
                card.RevealAtOnce(grant, isPicked: false);
            }

            ShowOver();
        }
        else if (DailyBonusRandomCards.IsSecondCardPaid(GameState.Player, State))
        {
            BeginChoice("daily_cards_pick_another");
        }
        else
        {
            OfferAnother();
        }
    }

    private void BeginChoice(string hint)
    {
        HintText.Text = Loc.alize(hint);
        _isChoosing = true;
    }

    private async Task Pick(DailyBonusRandomCard card)
    {
        bool isFirst = _primaryCard is null;
        var hand = Hand;
        List<Grant> missed = [.. hand.MissedCards];
        if (isFirst && hand.SecondCard is { } second)
        {
            missed.Add(second);
        }

        var drawn = isFirst ? hand.FirstCard : hand.SecondCard;
        var result = await WhileOpen(ClaimDailyBonusCommand.Create(Etid, drawn, card.Index).Enqueue());
        if (result.Given is not [var given, ..])
        {
            // The card was already claimed elsewhere.
            Close();
            return;
        }

        HintText.Text = "";
        Parameters.Flight.Add(result.Given);
        ServiceLocator.Sound.PlayClip("DailyBonusCardFlip");
        ServiceLocator.Haptics.PlayExpression(HapticsExpression.ImpactMedium);
        // Show what was really granted, with the icon of the card if it is the same reward.
        card.Reveal(given.IsSameAs(drawn) ? new(given) { OverrideIcon = drawn.OverrideIcon } : given, 0, isPicked: true);
        Parameters.Result = true;
        RevealRest(missed, card);
        _primaryCard ??= card;
        await Wait(RestDelay);
        Parameters.Flight.SendAll([card]).WrapErrors();
        if (isFirst)
        {
            OfferAnother();
        }
        else
        {
            ShowOver();
        }
    }

    private void RevealRest(List<Grant> missed, DailyBonusRandomCard picked)
    {
        missed.Shuffle();
        ServiceLocator.Sound.PlayClip("DailyBonusCardRestReveal", RestDelay);
        foreach (var (card, grant) in Cards.Where(card => !ReferenceEquals(card, picked) && !ReferenceEquals(card, _primaryCard)).Zip(missed))
        {
            card.Reveal(grant, RestDelay + 0.1f * GameApp.Current.Random.NextSingle(), isPicked: false);
        }
    }

    private void OfferAnother()
    {
        _isOffering = true;
        HintText.Text = Loc.alize("daily_cards_another");
        Appear(IsSubscriber ? BottomSectionSubscriber : BottomSectionNonSubscriber);
        Cross.SetActive(true);
    }

    private void ShowOver()
    {
        Appear(BottomSectionOver);
        Cross.SetActive(true);
        var now = GameTime.Now;
        if (GameState.Player.DailyBonusManager.DailyBonusUpdateRequired(Etid, now))
        {
            // New cards have become due while the dialog was open.
            HintText.Text = "";
            Tween.Call(LookSeconds, () => DealAnew().WrapErrors()).On(this);
            return;
        }

        Countdown.Begin(HintText, now + GameState.Player.DailyBonusManager.TimeUntilClaimable(Etid, now), () => DealAnew().WrapErrors(), "daily_cards_next");
    }

    private static void Appear(CanvasGroup section)
    {
        section.SceneObject.SetActive(true);
        section.Alpha = 0;
        section.FadeTo(1, 0.5f);
    }

    private async Task OnPlayAgainAdsClicked()
    {
        if (EndOffer(BottomSectionNonSubscriber))
        {
            // If no advert is available, the second card is free.
            using (var skipIt = ServiceLocator.Ads.IsInterstitialReady() ? await SkipIts.TryUse(AdvertSource) : null)
            {
                if (skipIt is null)
                {
                    await SpawnInterstitial.Spawn(new("Show an ad to non subscribers for daily puzzle"), Guid.NewGuid().ToString(), AdvertSource);
                }

                // If the player leaves now, the choice of the second card is still available later.
                await PlayerCommand.EnqueueTogether([DailyBonusRandomCards.PayForSecondCard(State!), .. skipIt?.Commands ?? []]);
            }

            if (!IsClosed)
            {
                await ShuffleForAnother();
            }
        }
    }

    private async Task OnPlayAgainSubscriberClicked()
    {
        if (EndOffer(BottomSectionSubscriber))
        {
            await ShuffleForAnother();
        }
    }

    private bool EndOffer(CanvasGroup section)
    {
        bool isFirstTap = _isOffering;
        _isOffering = false;
        section.SceneObject.SetActive(false);
        return isFirstTap;
    }

    private async Task ShuffleForAnother()
    {
        HintText.Text = "";
        await Shuffle([.. Cards.Where(card => !ReferenceEquals(card, _primaryCard))]);
        BeginChoice("daily_cards_pick_another");
    }

    /// <summary>Deals new cards while the dialog is open, because the next day has begun.</summary>
    private async Task DealAnew()
    {
        await WhileOpen(UpdateDailyBonusStateCommand.Create(Etid).Enqueue());
        BottomSectionOver.SceneObject.SetActive(false);
        _primaryCard = null;
        await Shuffle([.. Cards]);
        BeginChoice("daily_cards_pick");
    }

    /// <summary>Turns the cards face down, moves them to a pile one by one, and then back.</summary>
    private async Task Shuffle(List<DailyBonusRandomCard> cards)
    {
        ServiceLocator.Sound.PlayClip("DailyBonusCardRestReveal");
        cards.ForEach(card => card.Hide(0.2f * GameApp.Current.Random.NextSingle()));
        cards.Shuffle();
        await Wait(0.5);
        float delay = 0;
        foreach (var card in cards)
        {
            card.FlyTo(ShufflePoint.Position + new Vector3(Scatter(), Scatter(), 0), delay);
            delay += ShuffleStep;
        }

        ServiceLocator.Sound.PlayClip("DailyBonusCardShuffle");
        await Wait(delay + 0.25);
        delay = 0;
        foreach (var card in cards)
        {
            card.FlyHome(delay);
            delay += ShuffleStep;
        }

        await Wait(delay + 0.2);

        float Scatter() => PileSize * (2 * GameApp.Current.Random.NextSingle() - 1);
    }
}
