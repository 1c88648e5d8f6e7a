/*
 * Plays the dice roll of the intro. HideTurnOrder removes the dice and labels before the intro's
 * animation. Afterwards RollTurnOrder gives each player one of two different faces, runs Throw for
 * both dice at once, and shows the beginner's label when both have landed.
 */
using System.Collections;
using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

// Both players roll a die, and the higher one begins. The match has already determined who that is, so the animation only shows a suitable result.
public sealed partial class MatchIntroSequence
{
    private const float HalfFlight = 0.3f;

    public GameDice MyGameDice = null!;
    public GameDice TheirGameDice = null!;
    public SceneObject MyTurnLabel = null!;
    public SceneObject TheirTurnLabel = null!;

    private void HideTurnOrder()
    {
        foreach (var part in (SceneObject[])[MyTurnLabel, TheirTurnLabel, MyGameDice.SceneObject, TheirGameDice.SceneObject])
        {
            part.SetActive(false);
        }
    }

    private IEnumerator RollTurnOrder(Match match)
    {
        // The first recorded turn tells who began, even if the other player is active by now.
        // Without any turn, the active player is the one who begins.
        long first = match.DeserializedGameState?.Turns.FirstOrDefault()?.PlayerId ?? match.ActivePlayer;
        bool isMine = first == GameState.Player.Id;
        (MyGameDice.OwnerId, TheirGameDice.OwnerId) = (GameState.Player.Id, match.OpponentId);
        // Taking the first two of six shuffled, different faces rules out a tie: with 2 and 5, the
        // beginner gets 5 and the other player 2.
        int[] faces = [1, 2, 3, 4, 5, 6];
        GameApp.Current.Random.Shuffle(faces);
        int high = Math.Max(faces[0], faces[1]);
        int low = Math.Min(faces[0], faces[1]);
        var mine = this.StartRoutine(Throw(MyGameDice, isMine ? high : low));
        var theirs = this.StartRoutine(Throw(TheirGameDice, isMine ? low : high));
        yield return mine;
        yield return theirs;
        (isMine ? MyTurnLabel : TheirTurnLabel).SetActive(true);
    }

    private static IEnumerator Throw(GameDice die, int value)
    {
        var random = GameApp.Current.Random;
        var body = die.Transform;
        // The die's place and size in the layout are the target of the flight, so they are read
        // before the die is moved and shrunk to nothing.
        var end = body.AnchoredPosition;
        var scale = body.LocalScale;
        die.SceneObject.SetActive(true);
        die.Setup(6, null);
        body.AnchoredPosition = Vector2.Zero;
        body.Rotation = random.Next(2) == 0 ? random.Next(-150, -10) : random.Next(10, 150);
        body.LocalScale = Vector3.Zero;
        float top = 1.2f + 0.3f * random.NextSingle();
        var flight = new Sequence()
            .Append(body.MoveTo(new Vector2(end.X * 0.5f, end.Y + random.Next(300, 600)), HalfFlight).Ease(Ease.OutQuint))
            .Join(body.ScaleTo(top, HalfFlight).Ease(Ease.OutQuint))
            .Append(body.MoveTo(end, HalfFlight).Ease(Ease.InCubic))
            .Join(body.ScaleTo(scale, HalfFlight).Ease(Ease.InCubic));
        // Runs beside the flight and takes as long as its two halves, 0.6 seconds, so the die is
        // upright when it lands.
        body.TurnTo(0, 2 * HalfFlight).Ease(Ease.InQuad);
        die.OnRolledToDice(value, 0.39f).WrapErrors();
        ServiceLocator.Sound.PlayClip("DiceRoll");
        yield return flight;
    }
}
