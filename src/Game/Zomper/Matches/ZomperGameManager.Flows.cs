namespace Studio.Game;

// The methods that buttons call to open a match. Each shows a loading screen until the match is open, and an error message if that fails.
public sealed partial class ZomperGameManager
{
    /// <summary>True while a match is being opened.</summary>
    internal bool IsBeginning { get; private set; }

    public Task<bool> BeginPlayNewMatch(string source) => Begin(() => PlayNewMatch(source), "create_match_error");

    /// <summary>Starts a match with any player who is looking for one.</summary>
    public Task<bool> BeginPlayWithAnybody(string source) => Begin(
        async () => await Open(await CreateMatch(forceBotMatch: false), source, simulateLookingForOpponent: false), "create_match_error", Loc.alize("looking_for_opponent"));

    public Task<bool> BeginPlayFtueMatch() => Begin(PlayFtueMatch, null);

    /// <summary>Starts a rematch. If the match was played for gems, the rematch costs the same amount.</summary>
    public async Task<bool> BeginRematch(Match match, string source) =>
        (!match.IsStakesMatch || await ShopDialog.RequireGems(match.StakesAmount, source)) && await Begin(() => PlayRematch(match, source), "create_match_error");

    public Task<bool> BeginPlayNextMatch(string source) => Begin(() => PlayNextMatch(source), "play_match_error");

    /// <summary>Opens a match in which it is the player's turn, or a new one.</summary>
    public Task<bool> BeginPlayAnyMatch(string source) =>
        Begin(async () => await PlayNextMatch(source) || await PlayNewMatch(source), "play_match_error");

    public async Task<bool> BeginPlayMatch(string matchId, string source) =>
        (GetMatch(matchId) is not { IsStakesMatch: true } match || await ServiceLocator.GameStakes.SitDown(match))
        && await Begin(() => PlayMatch(matchId, source, simulateLookingForOpponent: false), "play_match_error");

    /// <summary>Starts a match with a player chosen by the user.</summary>
    public Task<bool> BeginPlayMatchWithPlayer(PlayerProfile opponent, string source) => Begin(
        async () =>
        {
            var result = await ServiceLocator.Matches.CreateCustomMatch(
                opponent.PlayerId, source, ServiceLocator.Preferences.Locale, opponent.IsBot, "Default", 0, "");
            NoteRefusal(result.ErrorCode, opponent.PlayerId);
            return result.MatchState is { } match && await PlayMatch(match.UniqueId, source, simulateLookingForOpponent: false);
        },
        "create_match_error",
        Loc.alize("creating_match_loading_screen"));

    /// <summary>Opens the match that the player has begun for a score event, or creates a new one.</summary>
    /// <param name="video">The video, or its substitute, that pays for the match; null if tickets do.</param>
    public Task<bool> BeginPlayScoreEventMatch(ScoreEventManager events, string source, long eventId, VideoPayment? video) => Begin(
        async () => await PrepareScoreEventMatch(events, eventId, video) && await PlayMatch(events.Kind.MatchId, source, simulateLookingForOpponent: true),
        "score_event_error",
        Loc.alize("creating_match_loading_screen"));

    /// <summary>Opens one of the player's special matches, and creates it if necessary.</summary>
    /// <param name="prepare">Creates the match if it doesn't exist. Returns false if that fails.</param>
    /// <param name="errorKey">Prefix of the text keys of the error message.</param>
    public Task<bool> BeginPlayPreparedMatch(string matchId, Func<Task<bool>> prepare, string source, string errorKey) =>
        Begin(async () => await prepare() && await PlayMatch(matchId, source, simulateLookingForOpponent: false), errorKey);

    /// <summary>Opens a match. If two buttons are tapped at once, only the first one counts.</summary>
    private async Task<bool> Begin(Func<Task<bool>> play, string? errorKey, string? title = null)
    {
        if (IsBeginning)
        {
            return false;
        }

        IsBeginning = true;
        _refusal = null;
        try
        {
            // The services may take a while. If the player leaves the screen meanwhile, neither an advert nor the match is shown.
            var settled = SettleMatches();
            await (ServiceLocator.UI.ActiveScreen is { State: ScreenState.Shown } screen ? screen.WhileHere(settled) : settled);
            await TellOfSeasons();
            await InterstitialPlanner.TryDisplay(InterstitialPlanner.GetPlayMatchClickPrompt());
            await LoadingScreen.Display(title);
            string? atTable = MatchAtTable;
            bool isOpen = await TryPlay(play);
            MatchAtTable = isOpen ? MatchAtTable : atTable;
            if (!isOpen && errorKey is not null)
            {
                AlertDialog.Display(Loc.alize(errorKey + "_header"), _refusal ?? Loc.alize(errorKey + "_body")).WrapErrors();
            }

            return isOpen;
        }
        finally
        {
            IsBeginning = false;
            await LoadingScreen.Hide();
        }
    }

    private static async Task<bool> TryPlay(Func<Task<bool>> play)
    {
        try
        {
            return await play();
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            _log.Error($"Failed to open the match: {e}");
            return false;
        }
    }
}
