/*
 * Takes the player's turn from its opening notices to dice lying on the tray. StartTurn shows what
 * must come first and sets the turn's status; OnRollClicked then checks the selection and launches
 * DoRoll, which sends a roll command, throws the dice and hands over to HandleAfterRoll. The
 * status StartTurn marks a turn without a roll, so it decides both whether a selection is needed
 * and which command is sent. HandleAfterRoll and Fly also serve the undo after a bust and the
 * reroll power-up, which change the dice by other commands.
 */
using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>Handles rolling the dice, from the tap on the button until the dice have landed.</summary>
internal sealed class DiceRolling(MatchVisit visit) : TablePart(visit)
{
    /// <summary>
    /// Seconds for the way up, and again for the way down, so a die is in the air for 0.6 seconds.
    /// </summary>
    private const float HalfFlight = 0.3f;
    /// <summary>
    /// Seconds between the starts of two dice: the third one starts after 0.1 seconds.
    /// </summary>
    private const float DiceGap = 0.05f;

    /// <summary>
    /// True if the opponent played first in this round and reached the goal. The opponent's score stays hidden until the player has played.
    /// </summary>
    private bool IsLastTurn =>
        !Visit.Match.IsSoloMatch
        && Handler is { IsMatchComplete: false, GameState: { MyPlayer: { } me, OpponentPlayer: { } other } state }
        && other.Score >= Handler.MatchTuning.ScoreWinGoal
        && state.GetNumTurnsForPlayer(other.PlayerId) > state.GetNumTurnsForPlayer(me.PlayerId);

    /// <summary>
    /// The notices are awaited before the status is set, so a player who leaves during one of them
    /// hasn't begun the turn yet. The buttons and the tutorial follow the status.
    /// </summary>
    public async Task StartTurn()
    {
        await Visit.WhileHere(TurnProgressChestManager.ShowUnseenChest());
        await Visit.WhileHere(Visit.Kind.BeforeTurn(Visit));
        if (IsLastTurn)
        {
            await Visit.WhileHere(Table.PlayFeedbackOverlayText(Loc.alize("match_your_last_turn")));
        }

        await Visit.WhileHere(Handler.SetTurnStatus(PlayerTurnStatus.StartTurn));
        Table.UpdateButtons();
        Visit.Tutorial.TryStart();
        Visit.Tutorial.TryProgress("player-turn");
    }

    public void OnRollClicked()
    {
        if (Visit.IsBusy || !Visit.Tutorial.IsWaitingFor("roll"))
        {
            return;
        }

        // Before the first roll there are no dice to set aside, so the selection is checked only
        // for later rolls.
        if (Turn.Status != PlayerTurnStatus.StartTurn)
        {
            var selected = Table.GetSelectedDiceValues();
            if (selected.Count == 0)
            {
                Table.ShowMessage(Loc.alize("gamescreenview_selectonedice"), Table.AboveTrayMessage);
                Table.HighlightScoringDice();
                Table.WiggleScoringDice();
                return;
            }

            Zomper.GetScoresForDice(selected, out bool hasUnscorableDice);
            // Compares faces, not the dice themselves: each selected face also occurs among the
            // scoring dice, so the selection is incomplete rather than wrong. Otherwise the
            // message below asks the player to remove dice.
            if (hasUnscorableDice && selected.All(face => Table.GetScoringDice().Any(die => die.DiceValue == face)))
            {
                // The selected dice are only part of a combination, for example two of three pairs.
                Table.AskForScoringDice();
                return;
            }

            if (hasUnscorableDice)
            {
                Table.ShowMessage(Loc.alize("gamescreenview_removedice"), Table.InTrayMessage);
                Table.WiggleInvalidRowDice();
                return;
            }
        }

        // Not awaited, but DoRoll marks the visit as busy before its first wait, so the next tap
        // is already rejected.
        DoRoll().WrapErrors();
    }

    /// <summary>Animates the dice, one shortly after another.</summary>
    public Task Fly(IEnumerable<GameDice> dice) => Task.WhenAll(dice.Select((die, i) => DoDiceRollAnimation(die, i * DiceGap)));

    /// <summary>Reacts to the dice on the tray: a bust, a high combination, or the next selection.</summary>
    public void HandleAfterRoll()
    {
        // Reads the turn's dice, so the command that changes them must have finished before this
        // method is called.
        var scores = Zomper.GetScoresForDice(Turn.Dice, out _);
        if (scores.Count == 0)
        {
            Visit.Bust.HandleZomper().WrapErrors();
            Visit.Tutorial.TryStart();
            return;
        }

        // Relies on the order of the enum: FourKind and each type declared with a higher value
        // count as a high combination.
        if (scores.Exists(score => score.Type >= ZomperScoreType.FourKind))
        {
            Table.PlaySuperScore(scores[0].Type).WrapErrors();
        }

        Table.UpdateHighlightScoringDice();
        Table.UpdateButtons();
        Visit.Tutorial.TryStart();
    }

    private async Task DoRoll()
    {
        // The block ends before HandleAfterRoll, so the visit is no longer busy rolling when the
        // player selects dice or answers a bust. Leaving cancels the wait inside, which also ends
        // the block.
        using (Visit.Begin(TableWork.Rolling))
        {
            Table.HideSuperScore();
            Table.CancelHighlightScoringDice();
            Visit.Tutorial.TryProgress("roll");
            await (Turn.Status == PlayerTurnStatus.StartTurn ? BeginFirstRoll() : BeginRoll());
        }

        Table.SetupActiveBoard();
        HandleAfterRoll();
    }

    private async Task BeginFirstRoll()
    {
        await Visit.WhileHere(MatchPlayerTurnRollCommand.Create(Visit.MatchId, isFirstRoll: true, selectedDice: null).Enqueue());
        LogTurnRollStat(wasFirst: true, isBonus: false, didZomper: false);
        await DoRollAnimation();
        await Visit.WhileHere(Handler.StartTurn(extraSeconds: 0));
    }

    private async Task BeginRoll()
    {
        // The selection is read from the table here, before SetupActiveBoard below redraws it.
        await Visit.WhileHere(MatchPlayerTurnRollCommand.Create(Visit.MatchId, isFirstRoll: false, Table.GetSelectedDiceValues()).Enqueue());
        // Runs after the command, so the dice are the new ones: a full set means a bonus roll, and
        // no scores mean a bust.
        LogTurnRollStat(wasFirst: false, isBonus: Turn.Dice.Count == ZomperGameManager.DiceCount, didZomper: Zomper.GetScoresForDice(Turn.Dice, out _).Count == 0);
        Table.SetupActiveBoard();
        Table.ClearBoardScoreIndicators();
        await DoRollAnimation();
    }

    private void LogTurnRollStat(bool wasFirst, bool isBonus, bool didZomper)
    {
        if (ServiceLocator.Analytics.GetMatchProperties(Visit.Match) is { } properties)
        {
            properties[StatsProp.roll_count] = Turn.GetRollCount();
            properties[StatsProp.first_roll] = wasFirst;
            properties[StatsProp.bonus_roll] = isBonus;
            properties[StatsProp.did_zomper] = didZomper;
            Stats.Count(StatsAction.turn_roll, properties);
        }
    }

    private Task DoRollAnimation()
    {
        // The tray has to show the new dice first, because those are the ones that fly.
        Table.SetupTrayDice();
        return Fly(Table.ShownTrayDice);
    }

    /// <summary>Throws a die in an arc from below the table's edge to its place, where it lands on its face.</summary>
    private async Task DoDiceRollAnimation(GameDice die, float delay)
    {
        var random = GameApp.Current.Random;
        var cell = die.SceneObject.Parent;
        var body = die.Transform;
        die.SetHighlighted(false, reroll: false);
        die.SceneObject.SetParent(Table.DiceRollContainer, keepWorldPlace: true);
        // Place, size and tilt are read after the change of parent, since they are relative to the
        // parent in which the die flies.
        var final = body.AnchoredPosition;
        var scale = body.LocalScale;
        float tilt = body.Rotation;
        body.Position = Table.DiceRollStartMarker.Position;
        // The top of the arc: for a final place of (200, -100), X is 100 and Y lies from 200 to
        // 499.
        var mid = new Vector2(final.X * 0.5f, final.Y + random.Next(300, 600));
        // Keeps the die invisible until its delay is over.
        body.LocalScale = Vector3.Zero;
        if (!die.Use3dDice)
        {
            body.Rotation = random.Next(10, 150) * (random.Next(2) == 0 ? 1 : -1);
        }

        await Visit.Wait(delay);
        float top = 1.2f + 0.3f * random.NextSingle();
        // Each Join runs along with the Append before it, so the die grows while rising and
        // shrinks back while falling.
        var flight = new Sequence()
            .Append(body.MoveTo(mid, HalfFlight).Ease(Ease.OutQuint))
            .Join(body.ScaleTo(scale * top, HalfFlight).Ease(Ease.OutQuint))
            .Append(body.MoveTo(final, HalfFlight).Ease(Ease.InCubic))
            .Join(body.ScaleTo(scale, HalfFlight).Ease(Ease.InCubic));
        var turn = body.TurnTo(tilt, 2 * HalfFlight).Ease(Ease.InQuad);
        die.OnRolledToDice(die.DiceValue, 0.39f).WrapErrors();
        ServiceLocator.Sound.PlayClip("DiceRoll");
        await Visit.WhileHere(Task.WhenAll(flight.Ended, turn.Ended));
        // Returns the die to its cell only after both animations, as it flew in the roll
        // container.
        die.SceneObject.SetParent(cell, keepWorldPlace: true);
    }
}
