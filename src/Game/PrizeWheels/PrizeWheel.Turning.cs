using Studio.Engine;

namespace Studio.Game;

// Animates the wheel, its pointer and its bulbs.
public sealed partial class PrizeWheel
{
    /// <summary>How far a peg pushes the pointer's tip.</summary>
    private const float PegReach = 9;
    private const float BackSwing = 12;
    private const float BackSwingSeconds = 0.4f;
    private const double RestingBulbSeconds = 0.55;
    private const double WonBulbSeconds = 0.14;

    private float _shownRotation;
    private double _nextBulbs;

    protected override void Update()
    {
        float rotation = Disc.Transform.Rotation;
        bool isTurning = rotation != _shownRotation;
        if (PrizeItems.Count > 0)
        {
            MovePointer(rotation);
        }

        _shownRotation = rotation;
        if (!isTurning && App.Clock.RealTime >= _nextBulbs)
        {
            bool hasWon = Disc.Chosen >= 0;
            Bulbs.Every = !hasWon ? 2 : Bulbs.Every == 1 ? 0 : 1;
            Bulbs.Step++;
            _nextBulbs = App.Clock.RealTime + (hasWon ? WonBulbSeconds : RestingBulbSeconds);
        }
    }

    /// <summary>Swings back a little, then makes several clockwise rounds and slows down.</summary>
    private async Task TurnTo(int index)
    {
        Disc.Chosen = -1;
        var disc = Disc.Transform;
        float start = disc.Rotation;
        await disc.TurnRoundTo(start + BackSwing, BackSwingSeconds).Ease(Ease.InOutSine).Ended;
        if (IsDestroyed)
        {
            return;
        }

        ServiceLocator.Sound.PlayClip("Prize Wheel_01");
        float rest = (Step * index - start) % 360;
        float way = (rest > 0 ? rest - 360 : rest) - 360 * SpinRotations - BackSwing;
        await Tween.Value(0f, 1f, SpinDuration, part => disc.Rotation = start + BackSwing + way * EaseOut(part)).Ease(Ease.Linear).On(this).Ended;
        if (IsDestroyed)
        {
            return;
        }

        disc.Rotation = Step * index;
        _shownRotation = disc.Rotation;
        Disc.Chosen = index;
        _nextBulbs = 0;
        Burst?.Play();
        ServiceLocator.Sound.PlayClip("PrizeWheelStop");
        ServiceLocator.Haptics.PlayExpression(HapticsExpression.NotificationSuccess);
    }

    /// <summary>Slows down, but remains fast enough at the end that the movement is visible.</summary>
    private static float EaseOut(float part) => 1 - MathF.Pow(1 - part, 2.6f);

    /// <summary>The pegs are on the borders of the wedges. Each one pushes the tip until it slips off.</summary>
    private void MovePointer(float rotation)
    {
        // Increases as the disc turns clockwise. At each whole number, a peg is at the pointer.
        float pegs = 0.5f - rotation / Step;
        float pegsBefore = 0.5f - _shownRotation / Step;
        float slip = PegReach / Step;
        bool hasTicked = MathF.Floor(pegs - slip) != MathF.Floor(pegsBefore - slip);
        if (hasTicked)
        {
            ServiceLocator.Sound.PlayClip("WheelTick");
            Bulbs.Every = 3;
            Bulbs.Step += 2;
        }

        float past = pegs - MathF.Floor(pegs);
        if (past <= slip && rotation != _shownRotation)
        {
            Arrow.Push(past / slip);
        }
        else
        {
            if (hasTicked)
            {
                Arrow.Push(1);
            }

            Arrow.SwingBack(App.Clock.DeltaTime);
        }
    }
}
