namespace Studio.Game.Tests;

/// <summary>
/// Plays a match through the match handler and the turn commands, as the match screen does. Sets aside every scoring die, and banks 300 points or
/// more if three dice or fewer are left.
/// </summary>
internal sealed class SensiblePlayer(string matchId)
{
    public ZomperMatchHandler Handler { get; private set; } = Open(matchId);

    /// <summary>Chooses which dice to set aside, and whether to bank them. Null for a strategy that suits most matches.</summary>
    public Func<PlayerTurnState, (List<int> Faces, bool Banks)>? Choose { get; set; }

    public PlayerTurnState Turn => Handler.PlayerTurnState;

    private List<int> ScoringDice => [.. ServiceLocator.Zomper.GetScoresForDice(Turn.Dice, out _).SelectMany(s => s.Dice).Order()];

    /// <summary>Starts a match against a bot.</summary>
    public static async Task<SensiblePlayer> StartMatch(LocalMatchType type = LocalMatchType.Bot, string mode = "classic", string id = "", int bot = 0)
    {
        string matchId = (await ServiceLocator.Zomper.CreateLocalMatch(type, id, bot, -1, "", "", 0, mode))!;
        await MatchPlayerTurnAcceptCommand.Create(matchId).Enqueue();
        // Skip the re-roll tutorial, which uses prepared dice.
        GameState.Player.Flags[MatchTutorials.ReRollFlag] = -1;
        return new SensiblePlayer(matchId);
    }

    public async Task<MatchEndSummary> PlayMatch()
    {
        while (!Handler.IsMatchComplete)
        {
            await Step();
        }

        return await Handler.ProcessMatchEnd();
    }

    /// <summary>Gives up the match after this many turns, unless it is already over.</summary>
    public async Task<MatchEndSummary> GiveUp(int afterTurns)
    {
        while (!Handler.IsMatchComplete && Handler.GameState.GetNumTurnsForPlayer(GameState.Player.Id) < afterTurns)
        {
            await Step();
        }

        if (!Handler.IsMatchComplete)
        {
            await MatchLocalConcedeCommand.Create(matchId, cancelled: false, timedout: false).Enqueue();
            Handler.Init(matchId);
        }

        return await Handler.ProcessMatchEnd();
    }

    /// <summary>Performs the next step based on the player record only, so that another instance can take over between any two steps.</summary>
    public async Task Step()
    {
        if (Turn.Status is PlayerTurnStatus.Intro or PlayerTurnStatus.RoundOver)
        {
            await Handler.SetTurnStatus(PlayerTurnStatus.StartTurn);
        }
        else if (Turn.Status == PlayerTurnStatus.StartTurn)
        {
            if (Turn.Dice.Count == 0)
            {
                await MatchPlayerTurnRollCommand.Create(matchId, isFirstRoll: true, null).Enqueue();
            }
            else
            {
                await Handler.StartTurn(0);
            }
        }
        else if (ScoringDice.Count == 0)
        {
            await Submit([]);
        }
        else
        {
            var (faces, banks) = Choose?.Invoke(Turn) ?? ChooseSensibly();
            await (banks ? Submit(faces) : MatchPlayerTurnRollCommand.Create(matchId, isFirstRoll: false, faces).Enqueue());
        }
    }

    private static ZomperMatchHandler Open(string matchId)
    {
        var handler = new ZomperMatchHandler();
        handler.Init(matchId);
        handler.ResumeTurn();
        return handler;
    }

    private (List<int> Faces, bool Banks) ChooseSensibly() =>
        (ScoringDice, Turn.GetActiveTurnScore(ScoringDice) >= 300 && Turn.Dice.Count - ScoringDice.Count is > 0 and <= 3);

    /// <param name="faces">The selected faces, or none for a bust.</param>
    private async Task Submit(List<int> faces)
    {
        int score = faces.Count > 0 ? Turn.GetActiveTurnScore(faces) : 0;
        List<RoundBoardState> boards = [.. Turn.Boards.Select(b => b.Clone())];
        if (faces.Count > 0)
        {
            boards[^1].Rows.Add(new RoundBoardRowState { Dice = { faces } });
        }

        Handler.EndTurn();
        await Handler.SubmitPlayerTurn(score, boards, debugOpponentScore: -1);
    }
}
