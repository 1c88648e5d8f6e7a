namespace Studio.Game;

// The life of a match with others: found or asked for, started, played, ended.
public sealed partial class GameMatchManager
{
    private const int WrongMatchId = 90000;

    /// <summary>So long a seat waits for a person before a bot takes it.</summary>
    private const int SecondsToMeet = 6;

    public const int RequestFailed = 1001;

    /// <summary>Takes a free seat, or a new match with one. Gives null when there is none.</summary>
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

    /// <summary>Gives a new match its record, and opens it for both players. Gives null when the service refuses.</summary>
    public async Task<StartMatchResult?> StartMatch(Match match, string locale)
    {
        if (match.SerializedGameState.Length == 0)
        {
            var state = await ServiceLocator.Zomper.CreateMatchGameState(match);
            if (match is { IsBotMatch: true, TurnCount: 1 })
            {
                // The bot has the first move.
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

    /// <summary>Hands in a turn that leaves the match open.</summary>
    /// <param name="state">The match after the turn.</param>
    /// <param name="notes">What goes with it; a bot's answer among it.</param>
    public Task<PassTurnResult> PassTurn(Match m, MatchGameState state, TurnNotes? notes = null) => HandIn(m, state, service =>
        service.PassTurn(m.UniqueId, Match.Serialize(state), (notes ?? new()) with { ExpiryNotifications = GenerateExpiryMessages(m) }));

    /// <summary>Hands in the turn that ends the match.</summary>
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

    /// <summary>Stores the match's record anew, without a turn.</summary>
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

    /// <summary>The matches of this device and those of the service.</summary>
    public IEnumerable<Match> GetAll() => GameState.Player.LocalMatches.Values.Select(match => match.ToMatch()).Concat(AllMatches.Values);

    /// <summary>All ordinary matches, those of this device too.</summary>
    public List<Match> GetAllClassicMatches() =>
    [
        .. AllMatches.Values.Where(match => match.IsClassicMatch),
        .. HasLocalBots ? GameState.Player.LocalMatches.Values.Where(match => match.LocalMatchType == LocalMatchType.Bot).Select(match => match.ToMatch()) : [],
    ];

    private static string Speak(string locale) => locale.Length > 0 ? locale : ServiceLocator.Preferences.Locale;

    /// <summary>Pays for a match what the player has agreed to, and nothing that another player has put in its place.</summary>
    private static async Task<Match> BuyIn(Match match, int stakes)
    {
        if (match.StakesAmount < 1 || match.StakesAmount != stakes)
        {
            return match;
        }

        await ServiceLocator.GameStakes.InitializeHighStakesMatch(match);
        return (await ServiceLocator.GameStakes.DoBuyIn(match, match.StakesAmount)).NewMatchState ?? match;
    }

    /// <summary>Who waits comes first, then who comes within some seconds. A bot takes the seat when nobody does, where one may.</summary>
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

        // The service knows better than this game whether the seat is still free.
        return await Find(isBotMatch: true, id) is { NewMatch: not null } taken ? taken : found;

        Task<MatchReply> Find(bool isBotMatch, string seat) => Service.FindMatch(
            Player.DefaultMatchMakingScore, locale, queue, "", format, GenerateExpiryMessages(format, stakes), stakes, "",
            isBotMatch, isActiveMatch: true, botMoveFirst, seat);
    }

    /// <summary>Whether a bot shall play: now and then for players without opponents, where the format allows it.</summary>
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
            // The other player was quicker: this is their match.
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
