/*
 * Moves a gift from a given position to the centre and reports the outcome as a task.
 * FlyToCenterScreen places the object before it calls Fly, which starts its path from there. When
 * the growth ends, BlowUp enlarges and fades the gift. They share _promise, which BlowUp sets to
 * true and OnDestroy ends with false.
 */
using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>A gift that flies to the middle of the screen and grows until it fills it, to reveal something new.</summary>
public sealed class FlyingGift : Component, IPassingOverlay
{
    private const float FlySeconds = 0.6f;
    private const float BlowUpSeconds = 0.8f;

    public Picture GiftIcon = null!;

    /// <summary>
    /// Created once per object, so calling Fly again would return the same task.
    /// </summary>
    private readonly TaskCompletionSource<bool> _promise = new();

    public CanvasGroup MainCanvasGroup => field ??= SceneObject.GetOrAddComponent<CanvasGroup>();

    /// <summary>Completes with true when the gift fills the screen.</summary>
    public static async Task<bool> FlyToCenterScreen(SceneObject container, Vector3 position)
    {
        var gift = await ServiceLocator.AssetManager.CreateAsset<FlyingGift>("UI/FlyingGift") ?? throw new InvalidOperationException("There is no UI/FlyingGift");
        UIUtils.SetParent(gift.SceneObject, container, setOffsets: true);
        gift.Transform.Position = position;
        return await gift.Fly();
    }

    public Task<bool> Fly()
    {
        ServiceLocator.Sound.PlayClip("GiftWoosh", 0.2f);
        var start = Transform.Position;
        GiftIcon.Transform.LocalScale = Vector3.One;
        GiftIcon.Transform.ScaleTo(8, FlySeconds).Ease(Ease.InQuint).OnComplete(BlowUp);
        // From (200, 1000), the path bends at (100, 900): half of the way across, but only a tenth
        // of the way down.
        Transform.FollowPath([new Vector3(start.X * 0.5f, start.Y * 0.9f, start.Z), new Vector3(0, 0, start.Z)], FlySeconds).Ease(Ease.Linear);
        return _promise.Task;
    }

    protected override void OnDestroy() => _promise.End(App.Scene, false);

    private void BlowUp()
    {
        GiftIcon.Transform.ScaleTo(30, BlowUpSeconds).Ease(Ease.InBack).OnComplete(() => _promise.TrySetResult(true));
        // Waits 0.6 s and fades for 0.2 s, to end with the growth.
        MainCanvasGroup.FadeTo(0, 0.2f).Delay(BlowUpSeconds - 0.2f).OnComplete(SceneObject.Destroy);
    }
}
