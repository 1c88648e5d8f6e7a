using Google.Protobuf;

namespace Studio.Game;

public sealed partial class ZomperMatchHandler
{
    /// <summary>Submits the player's turn, and plays the bot's answer in local matches.</summary>
    /// <param name="turnScore">0 for a bust.</param>
    /// <param name="boards">All dice that were set aside, including those banked at the end.</param>
    /// <param name="debugOpponentScore">Overrides the bot's score unless negative.</param>
    /// <returns>0 on success, otherwise the match service's error code.</returns>
    public async Task<int> SubmitPlayerTurn(int turnScore, List<RoundBoardState> boards, int debugOpponentScore)
    {
        if (PlayerTurnState.Status == PlayerTurnStatus.RoundOver)
        {
            _log.Warn("The turn was already submitted");
            return 0;
        }

        if (!IsLocalMatch)
        {
            if (IsTurnTaken)
            {
                await BookTurnHandedIn();
                return 0;
            }

            int error = await SubmitPlayerTurn(GameState.CreatePlayerTurn(Player.Id, turnScore, boards), debugOpponentScore);
            if (error != 0)
            {
                return error;
            }

            if (IsResolved || HasBookedAllTurns == true)
            {
                // A notification about the match arrived before the reply, and the turn was already counted then.
                return 0;
            }
        }

        // The turn is saved in the match and in the player record together. Otherwise the turn could be played again after a restart.
        await ServiceLocator.SimulationManager.SaveTogether(async () =>
        {
            if (IsLocalMatch)
            {
                await SubmitLocally(turnScore, boards, debugOpponentScore);
            }

            await BookTurn(turnScore, boards);
        });
        LogTurnFinished(turnScore);
        return 0;
    }

    /// <summary>
    /// True if the player record has counted all turns that the player has in the match. Null for older player records, which don't count them.
    /// </summary>
    private bool? HasBookedAllTurns => PlayerTurnState is { HasTurnsBooked: true, TurnsBooked: var booked } ? GameState.GetNumTurnsForPlayer(Player.Id) <= booked : null;

    /// <summary>
    /// True if the match service has received the turn whose dice are still on the table, although no reply arrived. The opponent may have played
    /// since.
    /// </summary>
    public bool IsTurnTaken => !IsLocalMatch && !IsResolved && HasBookedAllTurns == false && PlayerTurnState.Status != PlayerTurnStatus.Intro;

    /// <summary>
    /// Counts a turn that the match service has received, but that the game couldn't count because it was closed before the reply arrived or was
    /// saved. In this case the match has one turn more than the player record has counted. Without this, the player could bank the same dice again.
    /// </summary>
    public async Task BookTurnHandedIn()
    {
        if (IsTurnTaken && GameState.GetPlayersLastTurn(Player.Id, 0) is { } last)
        {
            _log.Warn("The last turn was submitted but not saved in the player record. Saving it now");
            await ServiceLocator.SimulationManager.SaveTogether(() => BookTurn(last.Score, last.Boards));
            LogTurnFinished(last.Score);
        }
    }

    /// <summary>Submits a turn to the match service. In a match against a bot, the bot's answer is included.</summary>
    public async Task<int> SubmitPlayerTurn(MatchGameStateTurn playerTurn, int debugOpponentScore)
    {
        await ServiceLocator.SimulationManager.WaitUntilSaved();
        var state = GameState.Clone();
        state.SubmitTurn(playerTurn);
        PassTurnResult result;
        if (state.CheckComplete(MatchTuning))
        {
            result = await ServiceLocator.Matches.CompleteMatch(GameMatch, state, state.GetWinningPlayer());
        }
        else if (GameMatch.IsBotMatch)
        {
            var next = state.Clone();
            var (score, boards) = PlayBotTurn(state, debugOpponentScore);
            next.SubmitTurn(score, botSubmit: true, boards);
            result = await ServiceLocator.Matches.PassTurn(
                GameMatch, state, new()
                {
                    BotTurnData = JsonFormatter.Default.Format(next),
                    BotTurnDelay = GetBotTurnDuration(state),
                    BotNextMoveCompleted = next.CheckComplete(MatchTuning),
                });
        }
        else
        {
            result = await ServiceLocator.Matches.PassTurn(GameMatch, state);
        }

        return result.WasSuccessful ? 0 : result.ErrorCode;
    }

    private async Task BookTurn(int turnScore, IReadOnlyCollection<RoundBoardState> boards)
    {
        int cups = turnScore > 0 ? GetCurrentLeagueCupsRewarded(boards) : 0;
        await MatchPlayerTurnEndCommand.Create(_matchId, turnScore, boards, ZomperGameManager.GetSuperScoreTypeCounts(boards), cups).Enqueue();
        await HandleLeagueCups(cups);
    }

    private async Task SubmitLocally(int turnScore, List<RoundBoardState> boards, int debugOpponentScore)
    {
        await MatchLocalSubmitTurnCommand.Create(_matchId, turnScore, botSubmit: false, boards).Enqueue();
        if (!GameMatch.IsSoloMatch && !GameState.CheckComplete(MatchTuning))
        {
            var (score, botBoards) = PlayBotTurn(GameState, debugOpponentScore);
            await MatchLocalSubmitTurnCommand.Create(_matchId, score, botSubmit: true, botBoards).Enqueue();
        }
    }

    private (int Score, List<RoundBoardState> Boards) PlayBotTurn(MatchGameState state, int debugOpponentScore)
    {
        var turn = BotTurnGenerator.Generate(state, MatchTuning);
        return (debugOpponentScore >= 0 ? debugOpponentScore : turn.turnScore, turn.boards);
    }
}
