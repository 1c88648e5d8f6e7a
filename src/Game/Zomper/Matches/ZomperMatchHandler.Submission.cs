using Google.Protobuf;

namespace Studio.Game;

public sealed partial class ZomperMatchHandler
{
    /// <summary>Hands the player's turn to the match, and plays the bot's answer in a match of this device.</summary>
    /// <param name="turnScore">0 for a bust.</param>
    /// <param name="boards">The dice that were set aside, those banked last included.</param>
    /// <param name="debugOpponentScore">Replaces the bot's score, unless negative.</param>
    /// <returns>0, or the match service's error code.</returns>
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
                // The match itself told of the turn before the answer came, and the turn was booked then.
                return 0;
            }
        }

        // Nothing is saved between the match's half of the turn and the player's, or a restart could play the turn again.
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

    /// <summary>Whether the player's record has all turns that he has in the match; null for a record that doesn't count them yet.</summary>
    private bool? HasBookedAllTurns => PlayerTurnState is { HasTurnsBooked: true, TurnsBooked: var booked } ? GameState.GetNumTurnsForPlayer(Player.Id) <= booked : null;

    /// <summary>The match service has the turn whose dice lie there, though no answer came. The other player may have gone on since.</summary>
    public bool IsTurnTaken => !IsLocalMatch && !IsResolved && HasBookedAllTurns == false && PlayerTurnState.Status != PlayerTurnStatus.Intro;

    /// <summary>
    /// Ends a turn that the match service has taken, though the program ended before it heard so, or before it was saved: the match has one
    /// more than are booked. The dice may still lie there, and could be banked again.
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

    /// <summary>Hands a turn to the match service, with the answer that its bot will give.</summary>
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
