using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

// The view through the ship's window, and its animations.
public sealed partial class PickPrizeView
{
    /// <summary>How long the flight from one stage to the next takes.</summary>
    private const float FlightSeconds = 1.2f;

    private const float PotSeconds = 0.5f;
    private const float FarScale = 0.08f;
    private const float LeverWay = 190;

    /// <summary>Everything visible through the window. It shakes together with the cabin.</summary>
    public RectTransform Space = null!;
    public RectTransform Cabin = null!;

    /// <summary>Moves down between the first stage and the last one.</summary>
    public RectTransform Sky = null!;

    /// <summary>Gets closer with each stage.</summary>
    public RectTransform Moon = null!;
    public RectTransform Lever = null!;

    /// <summary>The point where objects appear. <see cref="Near"/> are the points where they are seen best.</summary>
    public RectTransform Far = null!;
    public List<RectTransform> Near = [];

    /// <summary>A prize in its bubble.</summary>
    public ShopBundleSingleItem PrizeTemplate = null!;
    public RectTransform Asteroid = null!;
    public CanvasGroup BrokenGlass = null!;
    public Particles Shards = null!;

    /// <summary>Thrown for the prize with which a jackpot was advertised.</summary>
    public Particles Confetti = null!;

    private readonly List<ShopBundleSingleItem> _flying = [];

    /// <summary>Returns the ship's progress, from 0 to 1.</summary>
    private static float PartOf(int stage) => (float)stage / AllStages.Count;

    private float SkyPlace(int stage) => -(Sky.Height - Space.Height) * PartOf(stage);

    private static Vector2 MoonPlace(int stage) => Vector2.Lerp(new(330, 230), new(-190, 60), PartOf(stage));

    private static float MoonScale(int stage) => 0.35f + 0.95f * PartOf(stage);

    private void ShowSpace(int stage)
    {
        Sky.KillTweens();
        Moon.KillTweens();
        Sky.AnchoredPosition = Sky.AnchoredPosition with { Y = SkyPlace(stage) };
        Moon.AnchoredPosition = MoonPlace(stage);
        Moon.SafeSetScale(MoonScale(stage));
        Asteroid.SceneObject.SetActive(false);
        BrokenGlass.SceneObject.SetActive(false);
        _flying.ForEach(prize => prize.SceneObject.SetActive(false));
    }

    /// <summary>Pulls the lever and shows the outcomes of a pick. The player's own comes first, and stays.</summary>
    private async Task FlyOn(List<Grant?> outcomes)
    {
        int stage = Game.GetState().Stage;
        ServiceLocator.Sound.PlayClip("SpaceLever");
        List<Task> moves =
        [
            .. _buttons.Where(button => button.SceneObject.ActiveSelf).Select(button => button.PlayResetAnim()),
            new Sequence().Append(Lever.MoveYTo(-LeverWay, FlightSeconds / 2).Ease(Ease.InOutCubic)).Append(Lever.MoveYTo(0, FlightSeconds / 2).Ease(Ease.InOutCubic)).Ended,
            Sky.MoveYTo(SkyPlace(stage), FlightSeconds).Ease(Ease.InOutCubic).Ended,
            Moon.MoveTo(MoonPlace(stage), FlightSeconds).Ease(Ease.InOutSine).Ended,
            Moon.ScaleTo(MoonScale(stage), FlightSeconds).Ease(Ease.InOutSine).Ended,
            Space.Shake(7, FlightSeconds, vibrato: 16).Ended,
            Cabin.Shake(4, FlightSeconds, vibrato: 16).Ended,
        ];
        for (int i = 0; i < outcomes.Count; i++)
        {
            var thing = outcomes[i] is { } prize ? GetBubble(i, prize).Transform : Asteroid;
            moves.Add(i > 0 ? FlyPast(thing, i).Ended : thing == Asteroid ? BreakGlass() : FlyNear(thing, 0, FlightSeconds).Ended);
        }

        await Task.WhenAll(moves);
    }

    private ShopBundleSingleItem GetBubble(int index, Grant prize)
    {
        while (_flying.Count <= index)
        {
            _flying.Add(PrizeTemplate.SceneObject.Clone(PrizeTemplate.SceneObject.Parent).GetComponent<ShopBundleSingleItem>()!);
        }

        _flying[index].SceneObject.SetParent(PrizeTemplate.SceneObject.Parent);
        _flying[index].Load(prize, includeX: true);
        return _flying[index];
    }

    /// <summary>Flies from the distance to its place in front of the window, and turns to face the player.</summary>
    private Sequence FlyNear(RectTransform thing, int place, float seconds)
    {
        thing.KillTweens();
        thing.SceneObject.SetActive(true);
        thing.AnchoredPosition = Far.AnchoredPosition;
        thing.SafeSetScale(FarScale);
        thing.LocalAngles = new(0, place % 2 == 0 ? 84 : -84, 0);
        return new Sequence().Append(thing.MoveTo(Near[place].AnchoredPosition, seconds).Ease(Ease.OutSine))
            .Join(thing.TurnRoundTo(Vector3.Zero, seconds).Ease(Ease.OutBack))
            .Join(thing.ScaleTo(Near[place].LocalScale, seconds).Ease(Ease.InOutSine));
    }

    /// <summary>Approaches and disappears beside the window.</summary>
    private Sequence FlyPast(RectTransform thing, int place)
    {
        var way = Near[place].AnchoredPosition - Far.AnchoredPosition;
        const float Out = FlightSeconds * 0.45f;
        return FlyNear(thing, place, FlightSeconds)
            .Append(thing.MoveTo(Far.AnchoredPosition + way * 3.2f, Out).Ease(Ease.InQuad))
            .Join(thing.ScaleTo(Near[place].LocalScale * 2.2f, Out).Ease(Ease.InQuad));
    }

    private async Task BreakGlass()
    {
        const float Hit = FlightSeconds / 2;
        Asteroid.KillTweens();
        Asteroid.SceneObject.SetActive(true);
        Asteroid.AnchoredPosition = Far.AnchoredPosition;
        Asteroid.SafeSetScale(FarScale);
        Asteroid.LocalAngles = Vector3.Zero;
        Asteroid.TurnRoundTo(200, 2 * Hit).Ease(Ease.OutQuad);
        Asteroid.MoveTo(Near[0].AnchoredPosition, Hit).Ease(Ease.InSine);
        await WhileHere(Asteroid.ScaleTo(1.5f, Hit).Ease(Ease.InCubic).Ended);
        ServiceLocator.Sound.PlayClip("GlassBreaks");
        BrokenGlass.SceneObject.SetActive(true);
        BrokenGlass.Alpha = 1;
        BrokenGlass.Transform.SafeSetScale(0.6f);
        BrokenGlass.Transform.ScaleTo(1, 0.12f).Ease(Ease.OutQuad);
        Shards.Play();
        Space.Shake(34, 0.6f, vibrato: 18);
        Asteroid.MoveTo(Asteroid.AnchoredPosition with { Y = -900 }, Hit).Ease(Ease.InQuad);
        await Wait(0.9);
    }

    /// <summary>Moves the player's prize from the window to the pot.</summary>
    private async Task PutIntoPot(Grant prize)
    {
        if (PickPrizeManager.IsShowcase(prize))
        {
            ServiceLocator.Sound.PlayClip("PrizeWheelStop");
            Confetti.Play();
            await Wait(1);
        }

        var bubble = _flying[0];
        var none = prize.Clone();
        none.GrantAmount = 0;
        var entry = Pot.Add(none);
        var group = entry.SceneObject.GetOrAddComponent<CanvasGroup>();
        group.Alpha = entry.Grant!.GrantAmount == 0 ? 0 : 1;
        bubble.SceneObject.SetParent(SceneObject, keepWorldPlace: true);
        ServiceLocator.Sound.PlayClip("GiftWoosh");
        await WhileHere(new Sequence().Append(bubble.Transform.MoveWorldTo(entry.Transform.Position, PotSeconds).Ease(Ease.InOutSine))
            .Join(bubble.Transform.ScaleTo(0.5f, PotSeconds).Ease(Ease.InOutSine)).Ended);
        ServiceLocator.Sound.PlayClip("CoinLand");
        bubble.SceneObject.SetActive(false);
        group.Alpha = 1;
        Pot.Add(prize);
        entry.Transform.PunchScale(0.25f, 0.4f, vibrato: 4);
    }
}
