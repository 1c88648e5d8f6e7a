namespace Studio.Game;

// Finds, creates, starts and ends matches with other players, and submits their turns.
public sealed partial class GameMatchManager
{
    private const int WrongMatchId = 90000;

    /// <summary>How long a free seat is kept for a person before a bot takes it, in seconds.</summary>
    private const int SecondsToMeet = 6;

    public const int RequestFailed = 1001;

    /// <summary>Joins a match with a free seat, or creates a new one. Returns null if the service finds none.</summary>
    public async Task<Match?> BeginNewMatch(string format, int stakes, string locale, bool forceBotMatch, bool botTakeFirstMove)
    {
        locale = Speak(locale);
        var found = await FindMatch(locale, stakes, format, forceBotMatch, botTakeFirstMove);
        if (found.NewMatch is not { } match)
        {
            ServiceLocator.Zomper.NoteFullList(found.ErrorCode);
            return null;
        }

        ServiceLocator.Adjust.LogMatchInitiated();
        match = await BuyIn(match, stakes);
        if (match.Status == Match.MatchStatus_Init && match.SerializedGameState.Length == 0)
        {
            return (await StartMatch(match, locale))?.MatchState ?? match;
        }

        AddPlayerToMatch(match, GameState.Player.Id);
        return match;
    }

    public Task<CreateMatchResult> CreateCustomMatch(
        long playerId, string source, string locale, bool isBotMatch, string format, int stakes, string invitationId) => Create(locale, stakes, service =>
            service.CreateCustomMatch(playerId, source, isBotMatch, "", format, GenerateExpiryMessages(format, stakes), stakes, "", "", invitationId));

    public Task<CreateMatchResult> BeginRematch(Match match, string locale) => Create(locale, match.StakesAmount, service => service.CreateCustomMatch(
        match.OpponentId, "rematch", match.IsBotMatch, "", match.FormatName, GenerateExpiryMessages(match), match.StakesAmount, "", match.UniqueId, ""));

    /// <summary>Creates the initial state of a new match, and starts it for both players. Returns null if the service refuses.</summary>
    public async Task<StartMatchResult?> StartMatch(Match match, string locale)
    {
        if (match.SerializedGameState.Length == 0)
        {
            var state = await ServiceLocator.Zomper.CreateMatchGameState(match);
            if (match is { IsBotMatch: true, TurnCount: 1 })
            {
                // The bot plays first.
                var turn = BotTurnGenerator.Generate(state, MatchTuningComponent.GetMatchTuning(match.FormatName, state.Mode));
                state.SubmitTurn(turn.turnScore, botSubmit: true, turn.boards);
            }

            match.DeserializedGameState = state;
            match.SerializedGameState = Match.Serialize(state);
        }

        var reply = await Service.StartMatch(match.UniqueId, storeMatchStateOnMatch: true, match.SerializedGameState, "", Speak(locale), "");
        if (reply is not { Successful: true, NewMatch: { DeserializedGameState: { } started } running })
        {
            _log.Warn($"StartMatch failed with error code {reply.ErrorCode}");
            return null;
        }

        ServiceLocator.Social.Chat.DoPresenceSubscribe([running.OpponentId]).WrapErrors();
        running.Status = Match.MatchStatus_InProgress;
        OnMatchUpdated?.Invoke(running);
        return new() { MatchState = running, GameState = started };
    }

    public void AddPlayerToMatch(Match m, long playerId) => m.DeserializedGameState?.AddPlayer(playerId);

    /// <summary>Submits a turn that doesn't end the match.</summary>
    /// <param name="state">The state of the match after the turn.</param>
    /// <param name="notes">Additional data for the turn, such as the bot's answer.</param>
    public Task<PassTurnResult> PassTurn(Match m, MatchGameState state, TurnNotes? notes = null) => HandIn(m, state, service =>
        service.PassTurn(m.UniqueId, Match.Serialize(state), (notes ?? new()) with { ExpiryNotifications = GenerateExpiryMessages(m) }));

    /// <summary>Submits the turn that ends the match.</summary>
    public Task<PassTurnResult> CompleteMatch(Match m, MatchGameState state, long winningPlayerId, string completeDescription = "", TurnNotes? notes = null) =>
        HandIn(m, state, service => service.CompleteMatch(m.UniqueId, Match.Serialize(state), winningPlayerId, completeDescription, notes ?? new()));

    public async Task<bool> ConcedeMatch(Match currRecord, bool isEarlyConcede)
    {
        if (!(await Service.ConcedeMatch(currRecord.UniqueId, isEarlyConcede)).Successful)
        {
            return false;
        }

        Tell(currRecord.UniqueId);
        return true;
    }

    /// <summary>Replaces the state that the service stores for the match, without submitting a turn.</summary>
    public async Task<Match?> UpdateMatchState(Match m)
    {
        if (m.DeserializedGameState is not { } state || state.MatchId != m.UniqueId)
        {
            return null;
        }

        var reply = await Service.UpdateMatchState(m.UniqueId, Match.Serialize(state));
        if (!reply.Successful)
        {
            return null;
        }

        Tell(m.UniqueId);
        return reply.NewMatch;
    }

    /// <summary>Returns all matches, both local ones and those of the service.</summary>
    public IEnumerable<Match> GetAll() => GameState.Player.LocalMatches.Values.Select(match => match.ToMatch()).Concat(AllMatches.Values);

    /// <summary>Returns all classic matches, including local ones.</summary>
    public List<Match> GetAllClassicMatches() =>
    [
        .. AllMatches.Values.Where(match => match.IsClassicMatch),
        .. HasLocalBots ? GameState.Player.LocalMatches.Values.Where(match => match.LocalMatchType == LocalMatchType.Bot).Select(match => match.ToMatch()) : [],
    ];

    private static string Speak(string locale) => locale.Length > 0 ? locale : ServiceLocator.Preferences.Locale;

    /// <summary>Pays the stakes that the player has agreed to. If the match has other stakes, nothing is paid.</summary>
    private static async Task<Match> BuyIn(Match match, int stakes)
    {
        if (match.StakesAmount < 1 || match.StakesAmount != stakes)
        {
            return match;
        }

        await ServiceLocator.GameStakes.InitializeHighStakesMatch(match);
        return (await ServiceLocator.GameStakes.DoBuyIn(match, match.StakesAmount)).NewMatchState ?? match;
    }

    /// <summary>
    /// Joins a player who is already waiting, or waits a few seconds for one to join. If nobody does, a bot takes the seat, provided that bots are
    /// allowed.
    /// </summary>
    private async Task<MatchReply> FindMatch(string locale, int stakes, string format, bool forceBotMatch, bool botMoveFirst)
    {
        string queue = locale is "" or "en-US" ? MainMatchmakingQueue : $"{MainMatchmakingQueue}_{locale}";
        bool mayBeBot = !forceBotMatch && WantsBot(format, stakes);
        var found = await Find(forceBotMatch || (mayBeBot && !Service.CanSeatBots), "");
        if (!mayBeBot || !Service.CanSeatBots || found.NewMatch is not { Players.Count: 1, UniqueId: var id })
        {
            return found;
        }

        for (int seconds = 0; seconds < SecondsToMeet && AllMatches.GetValueOrDefault(id) is { Players.Count: 1 }; seconds++)
        {
            await GameApp.Current.Waits.Seconds(1);
        }

        // The seat may have been taken meanwhile. Only the service knows for certain.
        return await Find(isBotMatch: true, id) is { NewMatch: not null } taken ? taken : found;

        Task<MatchReply> Find(bool isBotMatch, string seat) => Service.FindMatch(
            Player.DefaultMatchMakingScore, locale, queue, "", format, GenerateExpiryMessages(format, stakes), stakes, "",
            isBotMatch, isActiveMatch: true, botMoveFirst, seat);
    }

    /// <summary>True if the opponent should be a bot: occasionally for players without opponents, if the format allows bots.</summary>
    private bool WantsBot(string format, int stakes)
    {
        var player = GameState.Player;
        var running = AllMatches.Values.Where(match => match.Status == Match.MatchStatus_InProgress).ToList();
        bool isLonely = running.TrueForAll(match => !match.IsBotMatch && match.ActivePlayer != player.Id)
            && Now - player.LastBotMatchTime > BotFrequencyTuning.QuickplayBotHours * 3600
            && (player.SequentialBotMatches < 1 || !BotFrequencyTuning.RequireHuman);
        bool wants = isLonely && stakes < 1;
        return Service.Formats.TryGetValue(format, out var rules) ? rules.BotsEnabled && (rules.BotsDefaulted || wants) : wants;
    }

    private async Task<CreateMatchResult> Create(string locale, int stakes, Func<MatchManager, Task<MatchReply>> ask)
    {
        if (Service is not { Enabled: true } service)
        {
            return new() { ErrorMessage = "UnknownError", ErrorCode = RequestFailed };
        }

        var reply = await ask(service);
        if (reply.NewMatch is not { } match)
        {
            _log.Warn($"Failed to create a new match: {reply.ErrorCode}");
            return new() { ErrorMessage = "UnknownError", ErrorCode = reply.ErrorCode };
        }

        match = await BuyIn(match, stakes);
        if (match.Status != Match.MatchStatus_Init && match.DeserializedGameState is { } running)
        {
            // The other player has already started this match.
            AddPlayerToMatch(match, GameState.Player.Id);
            OnMatchUpdated?.Invoke(match);
            return new() { MatchState = match, GameState = running };
        }

        return await StartMatch(match, locale) is { } started
            ? new() { MatchState = started.MatchState, GameState = started.GameState }
            : new() { ErrorMessage = "UnknownError" };
    }

    private async Task<PassTurnResult> HandIn(Match m, MatchGameState state, Func<MatchManager, Task<MatchReply>> post)
    {
        if (m.UniqueId != state.MatchId)
        {
            _log.Error($"ATTEMPING TO PASS TURN WITH WRONG STATE {m.UniqueId} vs {state.MatchId}");
            return new() { ErrorCode = WrongMatchId };
        }

        var reply = await post(Service);
        if (!reply.Successful)
        {
            return new() { ErrorCode = reply.ErrorCode };
        }

        Tell(m.UniqueId);
        return new() { WasSuccessful = true, ResultingState = state };
    }

    private void Tell(string matchId)
    {
        if (AllMatches.TryGetValue(matchId, out var match))
        {
            OnMatchUpdated?.Invoke(match);
        }
    }
}
