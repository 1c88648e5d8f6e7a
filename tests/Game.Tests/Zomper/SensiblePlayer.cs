namespace Studio.Game.Tests;

/// <summary>
/// Plays a match through the match handler and the turn commands, as its screen does: sets aside every die that scores, and banks
/// 300 points when three dice or fewer are left.
/// </summary>
internal sealed class SensiblePlayer(string matchId)
{
    public ZomperMatchHandler Handler { get; private set; } = Open(matchId);

    public PlayerTurnState Turn => Handler.PlayerTurnState;

    private List<int> ScoringDice => [.. ServiceLocator.Zomper.GetScoresForDice(Turn.Dice, out _).SelectMany(s => s.Dice).Order()];

    /// <summary>Starts a match against a bot.</summary>
    public static async Task<SensiblePlayer> StartMatch(LocalMatchType type = LocalMatchType.Bot, string mode = "classic", string id = "", int bot = 0)
    {
        string matchId = (await ServiceLocator.Zomper.CreateLocalMatch(type, id, bot, -1, "", "", 0, mode))!;
        await MatchPlayerTurnAcceptCommand.Create(matchId).Enqueue();
        // The lesson about re-rolls brings dice of its own, once.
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

    /// <summary>Goes on from what the record says, so that a player can be made anew between any two steps.</summary>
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
            await Submit(0);
        }
        else if (Turn.GetActiveTurnScore(ScoringDice) is >= 300 and var score && Turn.Dice.Count - ScoringDice.Count is > 0 and <= 3)
        {
            await Submit(score);
        }
        else
        {
            await MatchPlayerTurnRollCommand.Create(matchId, isFirstRoll: false, ScoringDice).Enqueue();
        }
    }

    private static ZomperMatchHandler Open(string matchId)
    {
        var handler = new ZomperMatchHandler();
        handler.Init(matchId);
        handler.ResumeTurn();
        return handler;
    }

    private async Task Submit(int score)
    {
        List<RoundBoardState> boards = [.. Turn.Boards.Select(b => b.Clone())];
        if (score > 0)
        {
            boards[^1].Rows.Add(new RoundBoardRowState { Dice = { ScoringDice } });
        }

        Handler.EndTurn();
        await Handler.SubmitPlayerTurn(score, boards, debugOpponentScore: -1);
    }
}
