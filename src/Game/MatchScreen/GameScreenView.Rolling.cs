/*
 * Takes the player from a tap on the roll button to dice that are thrown and judged. OnRollClicked
 * refuses a selection that doesn't score; DoRoll sends the roll command through BeginFirstRoll or
 * BeginRoll and animates Turn.Dice, and HandleAfterRoll reads the same dice for a bust or the next
 * choice. The command has to finish before the animation, because the dice shown come from the
 * turn. _isRolling is set meanwhile and holds back the tutorial's next step.
 */
using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

// From the roll button to dice that lie still.
public sealed partial class GameScreenView
{
    private const float HalfFlight = 0.3f;
    private const float DiceGap = 0.05f;

    public SceneObject DiceRollContainer = null!;
    public RectTransform DiceRollStartMarker = null!;

    private async Task StartTurn()
    {
        if (_matchHandler is null)
        {
            return;
        }

        await _matchHandler.SetTurnStatus(PlayerTurnStatus.StartTurn);
        // The match may have been left during the await, and TryStartTutorial uses the handler
        // without a null check.
        if (_matchHandler is null)
        {
            return;
        }

        UpdateButtons();
        TryStartTutorial();
        TryProgressTutorial("player-turn");
    }

    private void OnRollClicked()
    {
        CancelMessageAnimation();
        if (IsBusy || _matchHandler is null || !IsTutorialWaitingFor("roll"))
        {
            return;
        }

        if (Turn.Status != PlayerTurnStatus.StartTurn)
        {
            var selected = GetSelectedDiceValues();
            if (selected.Count == 0)
            {
                ShowMessage(Loc.alize("gamescreenview_selectonedice"), AboveTrayMessage);
                HighlightScoringDice();
                WiggleScoringDice();
                return;
            }

            Zomper.GetScoresForDice(selected, out bool hasUnscorableDice);
            // Compares faces, not dice: if every selected face also occurs among the scoring dice,
            // more dice are needed; one foreign face means that something must be taken out.
            if (hasUnscorableDice && selected.All(face => GetScoringDice().Any(die => die.DiceValue == face)))
            {
                // Two of three pairs, say: the others are missing.
                AskForScoringDice();
                return;
            }

            if (hasUnscorableDice)
            {
                ShowMessage(Loc.alize("gamescreenview_removedice"), InTrayMessage);
                WiggleInvalidRowDice();
                return;
            }
        }

        DoRoll().WrapErrors();
    }

    private async Task DoRoll()
    {
        var handler = _matchHandler;
        // Set before the tutorial is told of the roll: its next step may begin at once, and
        // WaitUntilCalm then holds it until this flag falls.
        _isRolling = true;
        HideSuperScore();
        CancelHighlightScoringDice();
        TryProgressTutorial("roll");
        await (Turn.Status == PlayerTurnStatus.StartTurn ? BeginFirstRoll() : BeginRoll());
        // Another match may be open after the await, and its board must not be touched from here.
        if (_matchHandler == handler)
        {
            _isRolling = false;
            SetupActiveBoard();
            HandleAfterRoll();
        }
    }

    private async Task BeginFirstRoll()
    {
        await MatchPlayerTurnRollCommand.Create(MatchId, isFirstRoll: true, selectedDice: null).Enqueue();
        LogTurnRollStat(wasFirst: true, isBonus: false, didZomper: false);
        await DoRollAnimation();
        // The handler starts the turn once the dice have landed. The field is read again because
        // it can be null by now.
        await (_matchHandler?.StartTurn(extraSeconds: 0) ?? Task.CompletedTask);
    }

    private async Task BeginRoll()
    {
        // The selection is read before the command is sent, as the new throw sets the tray dice up
        // afresh.
        await MatchPlayerTurnRollCommand.Create(MatchId, isFirstRoll: false, GetSelectedDiceValues()).Enqueue();
        LogTurnRollStat(wasFirst: false, isBonus: Turn.Dice.Count == ZomperGameManager.DiceCount, didZomper: Zomper.GetScoresForDice(Turn.Dice, out _).Count == 0);
        SetupActiveBoard();
        ClearBoardScoreIndicators();
        await DoRollAnimation();
    }

    private void LogTurnRollStat(bool wasFirst, bool isBonus, bool didZomper)
    {
        if (ServiceLocator.Analytics?.GetMatchProperties(_matchHandler!.GameMatch) is { } properties)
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
        // The tray is filled first because ShownTrayDice reads it. Of six dice the last starts
        // 0.25 s after the first and, with a flight of 0.6 s, lands after about 0.85 s.
        SetupTrayDice();
        return Task.WhenAll(ShownTrayDice.Select((die, i) => DoDiceRollAnimation(die, i * DiceGap)));
    }

    /// <summary>A die flies in a bow from below the table's edge to its place, and lands on its face.</summary>
    private async Task DoDiceRollAnimation(GameDice die, float delay)
    {
        var random = GameApp.Current.Random;
        var cell = die.SceneObject.Parent;
        var body = die.Transform;
        die.SetHighlighted(false, reroll: false);
        die.SceneObject.SetParent(DiceRollContainer, keepWorldPlace: true);
        // Read after the change of parent, so that the goal is in the same coordinates as the
        // flight.
        var final = body.AnchoredPosition;
        var scale = body.LocalScale;
        body.Position = DiceRollStartMarker.Position;
        var mid = new Vector2(final.X * 0.5f, final.Y + random.Next(300, 600));
        body.LocalScale = Vector3.Zero;
        if (!die.Use3dDice)
        {
            // A die that isn't 3D starts turned by 10 to 149 to either side; TurnTo brings it back
            // to 0 during the flight.
            body.Rotation = random.Next(10, 150) * (random.Next(2) == 0 ? 1 : -1);
        }

        await App.Waits.Seconds(delay);
        if (die.IsDestroyed)
        {
            return;
        }

        float top = 1.2f + 0.3f * random.NextSingle();
        var flight = new Sequence()
            .Append(body.MoveTo(mid, HalfFlight).Ease(Ease.OutQuint))
            .Join(body.ScaleTo(scale * top, HalfFlight).Ease(Ease.OutQuint))
            .Append(body.MoveTo(final, HalfFlight).Ease(Ease.InCubic))
            .Join(body.ScaleTo(scale, HalfFlight).Ease(Ease.InCubic));
        body.TurnTo(0, 2 * HalfFlight).Ease(Ease.InQuad);
        die.OnRolledToDice(die.DiceValue, 0.39f).WrapErrors();
        ServiceLocator.Sound.PlayClip("DiceRoll");
        await flight.Ended;
        if (!die.IsDestroyed)
        {
            // The next throw takes the die's parent as its cell, so the die has to return there.
            die.SceneObject.SetParent(cell, keepWorldPlace: true);
        }
    }

    /// <summary>What the dice on the tray mean: a bust, a great throw, or the next choice.</summary>
    private void HandleAfterRoll()
    {
        var scores = Zomper.GetScoresForDice(Turn.Dice, out _);
        if (scores.Count == 0)
        {
            HandleZomper().WrapErrors();
            TryStartTutorial();
            return;
        }

        // Relies on the order of the enum: FourKind and the types after it count as a great throw.
        if (scores.Exists(score => score.Type >= ZomperScoreType.FourKind))
        {
            PlaySuperScore(scores[0].Type).WrapErrors();
        }

        UpdateHighlightScoringDice();
        UpdateButtons();
        TryStartTutorial();
    }
}
