/*
 * Opens the game's purchase offers above the sample lobby, each with contents chosen by the scene
 * instead of the products' own. Apart from ForcedByItself, which leaves the choice to the offer
 * manager, the scenes end in Open: it overwrites the grants of the products, installs a new store
 * and only then runs the callback that shows the dialog. OpenLimited, OpenHardRival and OpenLadder
 * pass Open a callback that first edits entity templates or player state, since their dialogs get
 * their data from there and not from arguments. These templates and the player are shared, global
 * state.
 */
using Google.Protobuf.WellKnownTypes;
using Studio.Engine;
using Studio.Game;

namespace Studio.Gallery;

/// <summary>All offers for money outside of the shop.</summary>
public static class OfferScenes
{
    /// <summary>
    /// The template that carries the limited-time offer and keys its state. It isn't what is sold:
    /// the products for sale are named inside the offer, for example by Small.
    /// </summary>
    private const int Offer = KnownETs.IapRemoveAds;
    private const int Small = KnownETs.IapRemoveAds02;
    private const int Large = KnownETs.IapRemoveAds03;

    private static readonly Grant _gems = new() { GrantType = GrantType.ResourceGrant, GrantSubjectId = KnownETs.Gems, GrantAmount = 1200 };
    private static readonly Grant _undos = new() { GrantType = GrantType.ResourceGrant, GrantSubjectId = KnownETs.ResourceUndoPowerUp, GrantAmount = 5 };
    /// <summary>
    /// Unlike the other grants this one runs out: 7200 seconds are two hours.
    /// </summary>
    private static readonly Grant _swaps = new() { GrantType = GrantType.ExpiringResourceGrant, GrantSubjectId = KnownETs.ResourceSwap, GrantAmount = 3, ExpiringSeconds = 7200 };
    /// <summary>
    /// The amount is in minutes: 30 * 24 * 60 = 43,200 for thirty days. It has no subject id,
    /// because ad-free time isn't a resource.
    /// </summary>
    private static readonly Grant _adFree = new() { GrantType = GrantType.ExtendAdFreeGrant, GrantAmount = 30 * 24 * 60 };

    public static void Gems() => Open(() => GenericPackageDialog.Display(Small), _gems);

    public static void LowGems() => Open(() => LowGemsDialog.Display(Small), _gems, _undos);

    public static void Starter() => Open(() => StarterBundlePromptDialog.Display(Small), _gems, _undos, _adFree);

    public static void SmallStarter() => Open(() => StarterBundlePromptDialog.Display(KnownETs.IapStarterBundle099), _gems, _undos);

    /// <summary>
    /// PercentOff is a whole number here, 40 for 40%, while RealDiscountPercentage in Limited is a
    /// fraction, 0.5 for one half.
    /// </summary>
    public static void Forced() => Open(() => ForcedOfferDialogBase.Display(new() { IapEtid = Small, PercentOff = 40, AssetPath = "UI/Offers/ForcedOfferDialog" }), _gems, _undos, _swaps, _adFree);

    /// <summary>Opened in the same way as by the automatic prompts.</summary>
    public static void ForcedByItself() => SampleGame.OverLobby(() => ServiceLocator.ForcedOfferManager.DisplayOffer().WrapErrors());

    public static void PerfectDeal() => Open(() => PerfectDealBundleDialog.Display(Small), _gems, _undos, _swaps);

    /// <summary>
    /// 36,500 days, about a hundred years, stand for "for ever": 52,560,000 minutes, which still
    /// fits into an int.
    /// </summary>
    public static void NoAds() => Open(NoAdsBundlePromptDialog.Display, new Grant { GrantType = GrantType.ExtendAdFreeGrant, GrantAmount = 36500 * 24 * 60 });

    public static void NoAdsForAMonthOrForEver() => Open(NoAdsBundlePromptDialogVariant.Display, _adFree);

    /// <summary>
    /// The scenes count from one, but the dialog's index counts from zero, so Special1 shows index
    /// 0 and Special5 index 4.
    /// </summary>
    public static void Special1() => Special(0);

    public static void Special2() => Special(1);

    public static void Special3() => Special(2);

    public static void Special4() => Special(3);

    public static void Special5() => Special(4);

    public static void Limited() => OpenLimited("", new() { IapEntityTemplateId = Small, RealDiscountPercentage = 0.5f }, _gems, _undos, _swaps);

    public static void Holiday() => OpenLimited("UI/Offers/HolidayLTODialog", new() { IapEntityTemplateId = Small }, _gems, _undos, _adFree);

    /// <summary>
    /// Covers both ways to state a reduction: the first two items name a normal product to compare
    /// with, the third gives its 70 percent directly.
    /// </summary>
    public static void Several() => OpenLimited(
        "UI/Offers/MultiOfferLTODialog",
        new()
        {
            LtoItems =
            {
                new LTOItem { IapEntityTemplateId = Small, NormalIapEntityTemplateId = Large },
                new LTOItem { IapEntityTemplateId = KnownETs.IapVipMonthly01, NormalIapEntityTemplateId = Large },
                new LTOItem { IapEntityTemplateId = KnownETs.IapVipWeekly01, DiscountPercentOff = 70 },
            },
        },
        _gems,
        _undos,
        _swaps);

    /// <summary>
    /// The number is how many of the tuned offers to skip, so 0 keeps the whole list and 2 makes
    /// the third offer the first.
    /// </summary>
    public static void HardRivalForMoney() => OpenHardRival(0, veryHard: false);

    public static void HardRivalForGems() => OpenHardRival(1, veryHard: true);

    public static void HardRivalForAVideo() => OpenHardRival(2, veryHard: false);

    public static void Ladder() => OpenLadder(0);

    /// <summary>
    /// Starts at index 3 of the five steps in OpenLadder, so the gift with its own icon and the
    /// purchase of Large are left.
    /// </summary>
    public static void LastSteps() => OpenLadder(3);

    public static async Task Climb()
    {
        // Ladder returns before its dialog is open, as nothing awaits the opening. The second of
        // waiting gives it time to appear; without the dialog in the scene, First would throw.
        Ladder();
        await Touch.Wait(1);
        EngineApp.Current.Scene.Roots.SelectMany(root => root.GetComponentsInChildren<ProgressiveIAPDialog>()).First().Rows[0].ClaimButton.SimulateClick();
    }

    /// <summary>Shows the offer with this number during a match that has just started.</summary>
    private static void OpenHardRival(int offer, bool veryHard) => Open(
        async () =>
        {
            var tuning = ET.Get(KnownETs.FeatureHardBot)!.Components.FeatureHardBot;
            // ToList has to run before the Clear below. Skip is lazy and would otherwise read the
            // list only after it was emptied, and nothing would be added back.
            var offers = tuning.Offers.Skip(offer).ToList();
            tuning.Offers.Clear();
            tuning.Offers.Add(offers);
            // Drops the conditions of the offer that now comes first, so that none of them can
            // rule it out for the sample player.
            offers[0].Requirements.Clear();
            ServiceLocator.FeatureHardBotManager.Init();
            // The dialog needs the id of a match that exists, so the match is begun before it
            // opens.
            string match = await SampleGame.BeginBotMatch("ninja", "Captain Bartholomew");
            await HardBotOfferDialog.Display(veryHard, match);
        },
        _gems,
        _undos);

    private static void OpenLadder(int index) => Open(
        async () =>
        {
            // Replaces the feature's general settings with empty ones, so none of the configured
            // values remain in force.
            ET.Get(KnownETs.FeatureProgressiveIAP)!.Components.Feature = new();
            ET.Get(KnownETs.FeatureProgressiveIAP)!.Components.ProgressiveIap = new()
            {
                Duration = 3 * 86400,
                Cooldown = 1,
                ItemLists =
                {
                    new ProgressiveIapItemList
                    {
                        // The order matters, as the player's Index points into this list: 0 is a
                        // plain gift, 1 has IsRv set, 2 sells Small, 3 is a gift with its own icon
                        // and 4 sells Large.
                        Items =
                        {
                            new ProgressiveIapItem { Rewards = { _undos } },
                            new ProgressiveIapItem { Rewards = { _undos, _swaps }, IsRv = true },
                            new ProgressiveIapItem { IapEtid = Small },
                            new ProgressiveIapItem { Rewards = { _gems, _undos }, DisplayAsset = new() { Path = "icons/gift" } },
                            new ProgressiveIapItem { IapEtid = Large },
                        },
                    },
                },
            };
            // 30.5 hours are left of the three days in Duration, as if the ladder had begun 41.5
            // hours ago. FromDateTime throws unless the time is UTC, so GameTime.Now must be.
            GameState.Player.ProgressiveIapState = new() { Index = index, EndsAt = Timestamp.FromDateTime(GameTime.Now.AddHours(30.5)) };
            await ProgressiveIAPDialog.Display(auto: false);
        },
        _gems,
        _undos);

    private static void Special(int index) => Open(() => IapOfferDialog.Display(index, "gallery"), _gems, _undos, _swaps, _adFree);

    /// <summary>
    /// Completes the given offer with its dialog and texts, which replace any that the caller has
    /// set, and shows it as an offer that is already running.
    /// </summary>
    private static void OpenLimited(string dialog, LimitedTimeOfferComponent offer, params Grant[] grants) => Open(
        async () =>
        {
            offer.Presentation = new() { DialogPath = dialog };
            (offer.TitleKey, offer.DetailsKey, offer.DiscountKey) = ("lto_weekend_title", "lto_weekend_details", "lto_double_value");
            // The component, the key of the state, its EntityTemplateId and the argument of
            // Display must be the same id. Both template and state are in place before the dialog
            // opens.
            ET.Get(Offer)!.Components.Lto = offer;
            GameState.Player.LtoState[Offer] = new() { EntityTemplateId = Offer, ExpiresOn = Timestamp.FromDateTime(GameTime.Now.AddHours(30.5)) };
            await LTOPromptDialog.Display(Offer);
        },
        grants);

    /// <summary>Sets the contents of all products, and opens an offer above the lobby.</summary>
    private static void Open(Func<Task> open, params Grant[] grants) => SampleGame.OverLobby(() =>
    {
        foreach (var product in GameState.Player.GetEntityTemplatesByTag(EntityTag.Iap, includeAbstract: false))
        {
            // Clearing first matters, because Add appends: a product would otherwise list its own
            // contents as well. Every product gets the same grants, so the scene needn't know
            // which one a dialog shows.
            product.Components.Iap.Grants.Clear();
            product.Components.Iap.Grants.Add(grants);
        }

        // The store is registered before the offer opens, so the dialog finds this one in the
        // locator. Init isn't awaited: CompleteLoading runs as soon as Init returns its task,
        // finished or not. Failures of Init and of the dialog go to WrapErrors, since nobody
        // awaits them here.
        var store = new EditorIAPManager();
        ServiceLocator.IapManager = store;
        store.Init().WrapErrors();
        store.CompleteLoading();
        open().WrapErrors();
    });
}
