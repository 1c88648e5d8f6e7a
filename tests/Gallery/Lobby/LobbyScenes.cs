/*
 * Fills the lobby with sample matches, offers and cards, and opens it or places single cards on
 * the canvas. Match creates one local bot match and writes its turns, age and ending into the
 * player's state. The larger scenes build on each other: SixtyMatches adds features and calls
 * Deals, which calls SomeMatches, which opens the lobby. State that the lobby should show
 * therefore has to be set before the innermost call.
 */
using Studio.Game;

namespace Studio.Gallery;

public static class LobbyScenes
{
    /// <summary>
    /// Match and SuggestedOpponents pick rivals by index, so valid values are 0 to 6, and
    /// reordering the list changes who appears in which scene.
    /// </summary>
    private static readonly (string Name, string Icon)[] Rivals =
    [
        ("Mia", "fox"), ("Captain Bartholomew the Third", "panda"), ("Leo", "man-dark"), ("Zoe", "woman-red-hair"), ("Kim", "unicorn"),
        ("Robo", "robot"), ("Grandma Rolls", "old-woman"),
    ];

    public static void NewPlayer() => SampleGame.OpenLobby();

    public static async Task OneMatch()
    {
        await Match(0, [900, 650]);
        SampleGame.OpenLobby();
    }

    public static async Task SomeMatches()
    {
        // Three turns mean that the rival is next, the four turns below that the player is. The
        // third match is complete and seen; there the player's turns add up to 5100 and the
        // rival's to 4400.
        await Match(0, [900, 650, 1200], minutes: 3);
        await Match(1, [450, 300, 150, 2150], minutes: 75);
        await Match(2, [1200, 4100, 3900, 300], minutes: 60 * 5, Ending.Seen);
        SampleGame.OpenLobby();
    }

    /// <summary>After sixty matches, with everything that is unlocked by then.</summary>
    public static async Task SixtyMatches()
    {
        await SeasonScenes.Begin("autumn", tier: 1, share: 1);
        SampleLeague.Join();
        new SampleTeam().Join();
        ServiceLocator.Social.Bots.Init(new InitSocialResult { Bots = [1001, 1002, 1003, 1004] });
        ServiceLocator.SuggestedMatchManager.Init();
        ServiceLocator.LetrixManager.Init();
        var albums = ServiceLocator.AlbumEventManager;
        // Marks the album's introduction as seen, so that it doesn't cover the lobby. An album
        // event has to be active here.
        albums.GetAlbumEventState(albums.GetActiveAlbumEvent()!.EventEtid).EventIntroPopupSeen = true;
        SampleGame.AddFeatureBar();
        await Deals(60);
    }

    /// <summary>The same when the offer ladder has no free step. Offers that end soon take its place.</summary>
    public static Task SixtyMatchesWithOffers()
    {
        // Set before SixtyMatches, which opens the lobby at its end and leaves this state alone.
        GameState.Player.ProgressiveIapState = new() { Index = 8, EndsAt = Google.Protobuf.WellKnownTypes.Timestamp.FromDateTime(GameTime.Now.AddYears(2)) };
        return SixtyMatches();
    }

    /// <summary>The same with the variant that shows the daily goals and the duel journey on the home screen.</summary>
    public static Task SixtyMatchesVariant()
    {
        GameState.Player.Experiments!.ReceiveRemoteConfig(new Dictionary<string, string> { [ExperimentNames.MainLobbyRedesign] = "1" });
        return SixtyMatches();
    }

    /// <summary>All cards that are available by then, at their size on the home screen.</summary>
    public static async Task AllCards()
    {
        // Runs first, so that the features behind the cards have their state. Its bar and lobby
        // are then only hidden, which keeps them alive while the cards are on show.
        await SixtyMatches();
        var app = Studio.Engine.EngineApp.Current;
        ServiceLocator.UI.FeatureBarCanvas.SetActive(false);
        ServiceLocator.UI.SceneCanvas.Children.ToList().ForEach(child => child.SetActive(false));
        var board = new Studio.Engine.SceneObject("Cards");
        board.SetParent(ServiceLocator.UI.SceneCanvas);
        board.Transform.Stretch();
        // Flattens the features into pairs of feature and card, since one feature can have several
        // cards. The index numbers the cards across all features.
        foreach (var (i, feature) in GameFeatures.Cards.SelectMany(feature => feature.Cards.Select(card => (feature, card))).Index())
        {
            var card = app.Layouts.Create<CarouselScrollerItem>(feature.card.Layout, board);
            card.Transform.Height = 320;
            // Half of 320 is 160 units, which leaves a gap of 30 in the row distance of 190 used
            // below.
            card.Transform.SafeSetScale(0.5f);
            // Even cards go to the left column and odd ones to the right, with a new row after
            // every two. Card 5 is in the third row on the right, at 268 and 840 - 2 * 190 = 460.
            card.Transform.AnchoredPosition = new(i % 2 == 0 ? -268 : 268, 840 - i / 2 * 190);
            card.Setup(new CarouselScrollerItemData { Feature = feature.feature, Card = feature.card, SuggestedMatch = new(1001, SuggestedMatchStat.AverageScore, 1) });
        }
    }

    /// <summary>With everything that can be on sale.</summary>
    public static Task Deals() => Deals(20);

    /// <summary>
    /// The number only goes into the statistics. The lobby lists the three matches of SomeMatches,
    /// however many games are claimed here.
    /// </summary>
    public static async Task Deals(int matches)
    {
        var player = GameState.Player;
        player.PlayerStats = new() { GamesPlayed = matches };
        ServiceLocator.LTO.Init();
        player.Experiments!.ReceiveRemoteConfig(new Dictionary<string, string>());
        await SomeMatches();
        await Touch.Wait(1);
    }

    /// <summary>All steps of the ladder have been claimed, and adverts are disabled for a few days.</summary>
    public static async Task DealsWithoutAds()
    {
        // Read once, so that both end dates count from the same moment.
        var now = GameTime.Now;
        GameState.Player.AdFreeDate = Google.Protobuf.WellKnownTypes.Timestamp.FromDateTime(now.AddDays(3.5));
        GameState.Player.ProgressiveIapState = new() { Index = 8, EndsAt = Google.Protobuf.WellKnownTypes.Timestamp.FromDateTime(now.AddDays(1)) };
        await Deals();
    }

    /// <summary>Offers that subscribers already have are hidden, without leaving a gap.</summary>
    public static async Task DealsOfSubscriber()
    {
        // The subscription is awaited before Deals opens the lobby, so the offers are chosen for a
        // subscriber.
        await ActivateSubscriptionCommand.Create(KnownETs.IapVipWeekly01, GameTime.Now.AddDays(3), "", "1").Enqueue();
        GameState.Player.ProgressiveIapState = new() { Index = 8, EndsAt = Google.Protobuf.WellKnownTypes.Timestamp.FromDateTime(GameTime.Now.AddDays(1)) };
        await Deals();
    }

    public static async Task ManyMatches()
    {
        // Uses each rival once and covers each ending. The ages run from 3 minutes to 80 hours, so
        // that times in minutes, hours and days appear.
        await Match(0, [900, 650, 1200], minutes: 3);
        await Match(1, [450, 300, 150, 2150], minutes: 75);
        await Match(3, [4450, 300, 150, 2150], minutes: 90, Ending.Unseen);
        await Match(4, [300], minutes: 180);
        await Match(2, [1200, 4100, 3900, 300], minutes: 60 * 5, Ending.Seen);
        await Match(5, [1200, 1100, 3900, 3300], minutes: 60 * 26, Ending.Seen);
        await Match(6, [1200, 1100], minutes: 60 * 80, Ending.GivenUp);
        SampleGame.OpenLobby();
    }

    /// <summary>The cards that suggest opponents.</summary>
    public static void SuggestedOpponents()
    {
        for (int i = 1; i <= 4; i++)
        {
            var card = Studio.Engine.EngineApp.Current.Layouts.Create<SuggestedMatchCarouselView>("UI/Lobby/LobbyCard", ServiceLocator.UI.SceneCanvas);
            card.Transform.AnchoredPosition = new(0, 700 - i * 280);
            // The loop runs from 1 to 4, and the cast turns that into the statistics 0 to 3. The
            // cards are 280 units apart, from 420 down to -420.
            card.Setup(new CarouselScrollerItemData { SuggestedMatch = new(-1, (SuggestedMatchStat)(i - 1), i) });
            // Comes after Setup, so that the local name and icon are what the card ends up
            // showing.
            card.PlayerProfile.SetupAsLocalBot(Rivals[i].Name, Rivals[i].Icon);
        }
    }

    /// <summary>Cards as rows of a list.</summary>
    public static async Task CardsInAList()
    {
        var rival = Add<LobbySuggestedMatchCellView>(4, new LobbySuggestedMatchCellData { SuggestedMatch = new(-1, SuggestedMatchStat.AverageScore, 1) });
        rival.SceneObject.GetComponentInChildren<PlayerProfileWidget>()!.SetupAsLocalBot(Rivals[1].Name, Rivals[1].Icon);
        // The states of the journey and the daily challenge are prepared before their cards are
        // added, because Add calls Setup at once.
        await DuelJourneyScenes.TakePart(4);
        DailyChallengeScenes.Enter(12, 1);
        Add<LobbyLetrixCellView>(1, new LobbyLetrixCellData());
        Add<LobbyDailyChallengeView>(2, new LobbyDailyChallengeData());
        Add<LobbyDuelJourneyView>(3, new LobbyDuelJourneyData());

        // The row alone decides the position, so the order of the calls is free: row 1 is at 420
        // and row 4 at -420.
        static T Add<T>(int row, BaseScrollerCellData data) where T : Studio.Engine.RecyclingCell, IScrollerCellView, new()
        {
            var node = new Studio.Engine.SceneObject(typeof(T).Name);
            node.SetParent(ServiceLocator.UI.SceneCanvas);
            node.Transform.AnchoredPosition = new(0, 700 - (row * 280));
            var view = node.AddComponent<T>();
            view.Setup(data);
            return view;
        }
    }

    /// <summary>The tutorial that points at the button for a new match.</summary>
    public static void Tutorial() => SampleGame.OpenLobby().OnShown(back: false);

    public static void Settings() => SampleGame.OverLobby(() => SettingsDialog.Display());

    public static void Credits() => SampleGame.OverLobby(() => CreditsDialog.Display());

    /// <summary>Creates a match with these turns, starting with the player's.</summary>
    private static async Task Match(int rival, int[] turns, int minutes = 1, Ending ending = Ending.None)
    {
        var player = GameState.Player;
        string id = await SampleGame.BeginBotMatch(Rivals[rival].Icon, Rivals[rival].Name);
        var match = player.LocalMatches[id];
        for (int i = 0; i < turns.Length; i++)
        {
            // Odd indices are the rival's. In 450, 300, 150, 2150 the player has 450 and 150, and
            // the rival 300 and 2150.
            match.GameState.SubmitTurn(turns[i], botSubmit: i % 2 == 1, []);
        }

        // The turns went straight into the game state, so the fields of the match around it are
        // brought in line by hand. The player starts, so an even number of turns means that it is
        // the player's turn again.
        match.TurnCount = turns.Length;
        match.IsPlayerTurn = turns.Length % 2 == 0;
        // The time is in seconds, so the minutes are multiplied by 60, and the move is shifted
        // back from when the match was created.
        match.LastMoveOn -= minutes * 60;
        match.Conceded = ending == Ending.GivenUp;
        match.Status = ending == Ending.None ? match.Status : Studio.Game.Match.MatchStatus_Complete;
        ServiceLocator.Zomper.GetPlayerTurnState(id, player);
        // An unseen ending is complete too, but isn't listed as resolved. That is the only
        // difference from a seen one.
        if (ending is Ending.Seen or Ending.GivenUp)
        {
            player.ResolvedMatches.Add(id);
        }
    }

    /// <summary>
    /// None leaves the match running, and the others complete it. GivenUp also marks it as conceded
    /// and, like Seen, as resolved.
    /// </summary>
    private enum Ending
    {
        None,
        Unseen,
        Seen,
        GivenUp,
    }
}
