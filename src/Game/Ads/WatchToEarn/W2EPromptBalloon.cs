using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>A balloon with a gift that flies across the table until the player taps it.</summary>
public sealed class W2EPromptBalloon : Component
{
    public float FlyDuration = 9;

    /// <summary>The horizontal positions where it appears and disappears, outside of the table.</summary>
    public float LeftSpawnX = -680;
    public float RightSpawnX = 680;
    public float MinSpawnY = 120;
    public float MaxSpawnY = 520;

    private Action? _onClicked;
    private Action? _onTimedOut;

    /// <summary>Spawns a balloon in front of all other children of the parent.</summary>
    public static async Task<W2EPromptBalloon?> Spawn(SceneObject parent, Action onClicked, Action onTimedOut)
    {
        if (await ServiceLocator.AssetManager.CreateAsset<W2EPromptBalloon>("UI/W2EPromptBalloon") is not { } balloon)
        {
            return null;
        }

        if (!parent.Exists())
        {
            balloon.Despawn();
            return null;
        }

        balloon.SceneObject.SetParent(parent);
        balloon.Fly(onClicked, onTimedOut);
        return balloon;
    }

    public void Despawn() => this.Live()?.SceneObject.Destroy();

    private void Fly(Action onClicked, Action onTimedOut)
    {
        (_onClicked, _onTimedOut) = (onClicked, onTimedOut);
        var random = GameApp.Current.Random;
        bool isFromLeft = random.Next(2) == 0;
        Transform.AnchoredPosition = new Vector2(isFromLeft ? LeftSpawnX : RightSpawnX, DrawHeight());
        Transform.MoveTo(new Vector2(isFromLeft ? RightSpawnX : LeftSpawnX, DrawHeight() / 2), FlyDuration).Ease(Ease.Linear).OnComplete(End);

        float DrawHeight() => MinSpawnY + random.NextSingle() * (MaxSpawnY - MinSpawnY);
    }

    private void End()
    {
        _onTimedOut?.Invoke();
        Despawn();
    }

    private void OnClicked()
    {
        Transform.KillTweens();
        _onClicked?.Invoke();
    }
}
