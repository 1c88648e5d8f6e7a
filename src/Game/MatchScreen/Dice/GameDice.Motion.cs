using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

public sealed partial class GameDice
{
    private const float RollSeconds3D = 0.68f;

    private Sequence? _wiggleSequence;

    /// <summary>Plays the end of a throw: the die shows random faces, then the rolled one.</summary>
    public async Task OnRolledToDice(int dieValue, float seconds)
    {
        if (Dice3D.SceneObject.ActiveSelf)
        {
            DiceValue = dieValue;
            await Dice3D.RollTo(dieValue, RollSeconds3D, height: 0).Ended;
            return;
        }

        int[] faces = [1, 2, 3, 4, 5, 6];
        GameApp.Current.Random.Shuffle(faces);
        for (int i = 0; i * 0.1f <= seconds && !IsDestroyed; i++)
        {
            SetValue(faces[i % faces.Length]);
            await GameApp.Current.Waits.Seconds(0.1);
        }

        if (!IsDestroyed)
        {
            SetValue(dieValue);
        }
    }

    /// <summary>Indicates that this die scores, or that it doesn't belong in its row.</summary>
    public void PlayWiggle()
    {
        CleanupWiggle();
        _wiggleSequence = new Sequence()
            .Append(Turn(45, 0.15f))
            .Append(Turn(-90, 0.3f))
            .Append(Turn(45, 0.15f));
    }

    public void CleanupWiggle()
    {
        _wiggleSequence?.Kill();
        _wiggleSequence = null;
        Container.Rotation = 0;
    }

    /// <summary>Drops the die onto the board, to show what the opponent has set aside.</summary>
    public async Task PlayRecapAnim()
    {
        ServiceLocator.Sound.PlayClip("OpponentDice");
        InnerContainer.Alpha = 1;
        Container.LocalScale = new Vector3(1.7f);
        await Container.ScaleTo(1, 0.25f).Ease(Ease.OutBack).Ended;
    }

    private Tween Turn(float degrees, float seconds) => Container.TurnBy(new Vector3(0, 0, degrees), seconds).Ease(Ease.OutSine);
}
