using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

// Animates selected dice between the tray and their row. They fly above the table, whose cached picture stays valid meanwhile.
public sealed partial class GameScreenView
{
    private const float FlightSeconds = 0.22f;

    /// <summary>The flying copies, by the die that stays hidden until its copy arrives.</summary>
    private readonly Dictionary<GameDice, GameDice> _flights = [];

    /// <summary>Returns the current visible position of a die, which may still be flying.</summary>
    private DiePlace GetPlace(GameDice die)
    {
        var seen = _flights.GetValueOrDefault(die).Live() ?? die;
        return new DiePlace(die.DiceValue, seen.Transform.Position, seen.Transform.Width * seen.Transform.LocalScale.X, GetTilt(seen));
    }

    /// <summary>Returns the die's rotation. Each place on the tray is slightly rotated, so that the dice look thrown.</summary>
    private static float GetTilt(GameDice die) => die.Transform.Rotation + die.SceneObject.Parent!.Transform.Rotation;

    /// <summary>Changes the selection, then lets each die fly from its old position to its new one.</summary>
    private void MoveDice(GameDice picked, Action change)
    {
        var places = ActiveRow.ShownDice.Select(GetPlace).ToList();
        var tray = GetPlace(picked);
        EndFlights();
        change();
        if (picked.IsSelected)
        {
            places.Add(tray);
        }

        foreach (var die in ActiveRow.ShownDice)
        {
            if (TakePlace(die.DiceValue) is { } from)
            {
                Fly(die, from);
            }
        }

        if (!picked.IsSelected && TakePlace(picked.DiceValue) is { } home)
        {
            Fly(picked, home);
        }

        DiePlace? TakePlace(int face)
        {
            int i = places.FindIndex(place => place.Face == face);
            DiePlace? place = i < 0 ? null : places[i];
            if (i >= 0)
            {
                places.RemoveAt(i);
            }

            return place;
        }
    }

    private void Fly(GameDice die, DiePlace from)
    {
        var target = die.Transform;
        if (Vector3.DistanceSquared(target.Position, from.Position) < 1)
        {
            return;
        }

        var flyer = App.Layouts.Create<GameDice>("UI/MatchScreen/GameDice", DiceRollContainer);
        flyer.OwnerId = die.OwnerId;
        flyer.Setup(die.DiceValue, null);
        var body = flyer.Transform;
        body.SetSize(target.Size);
        body.Position = from.Position;
        body.LocalScale = new Vector3(from.Size / target.Width);
        body.Rotation = from.Tilt;
        die.InnerContainer.Alpha = 0;
        _flights[die] = flyer;
        new Sequence()
            .Append(body.MoveWorldTo(target.Position, FlightSeconds).Ease(Ease.OutCubic))
            .Join(body.TurnTo(GetTilt(die), FlightSeconds).Ease(Ease.OutCubic))
            .Join(body.ScaleTo(1, FlightSeconds).Ease(Ease.OutCubic))
            .Append(() => EndFlight(die));
    }

    private void EndFlight(GameDice die)
    {
        if (_flights.Remove(die, out var flyer))
        {
            flyer.Live()?.SceneObject.Destroy();
            if (die.Exists())
            {
                die.RenderSelected(die.IsSelected);
            }
        }
    }

    private void EndFlights()
    {
        foreach (var die in _flights.Keys.ToList())
        {
            EndFlight(die);
        }
    }

    private readonly record struct DiePlace(int Face, Vector3 Position, float Size, float Tilt);
}
