using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>
/// A wheel of fortune. It shows where a draw has stopped it: the prize is the player's by then, and the wheel only tells so. Its pegs
/// strike the pointer, and the last ones take their time.
/// </summary>
public sealed partial class PrizeWheel : Component
{
    public WheelDisc Disc = null!;
    public WheelPointer Arrow = null!;
    public WheelBulbs Bulbs = null!;

    /// <summary>Bursts when the wheel has stopped.</summary>
    public Particles? Burst;

    /// <summary>How far out the prizes stand, as a part of the disc's radius.</summary>
    public float ItemDistFromCenter = 0.66f;
    public float SpinDuration = 5.5f;
    public int SpinRotations = 5;

    /// <summary>The most gems stand at the top.</summary>
    public bool MakeJackpotFirst;

    /// <summary>Whether one wedge may stand for an outside offer.</summary>
    public bool AllowMegaRewards;

    private readonly List<PrizeWheelItemUI> _views = [];

    /// <summary>The wedges as the content has them, which is how draws count them.</summary>
    private List<PrizeWheelItem> _wedges = [];
    private int? _drawn;

    /// <summary>Told what the player has got as soon as it is drawn, long before the wheel stops.</summary>
    public Action<IReadOnlyList<Grant>>? Drawn { get; set; }

    /// <summary>The wedges, clockwise from the top of the resting disc.</summary>
    public List<PrizeWheelItem> PrizeItems { get; private set; } = [];

    /// <summary>The wedge that an outside offer stands on.</summary>
    public PrizeWheelItem? MegaPrize { get; private set; }

    public int PrizeWheelEtid { get; private set; }

    /// <summary>The wheel turns, or its prize is being drawn.</summary>
    public bool IsSpinning { get; private set; }

    /// <summary>The most gems that one wedge holds; 0 where none does.</summary>
    public int MostCoins => PrizeItems.Where(wedge => wedge.Grant.GrantSubjectId == KnownETs.Gems).Select(wedge => wedge.Grant.GrantAmount).DefaultIfEmpty().Max();

    private float Step => 360f / PrizeItems.Count;

    public void Setup(int prizeWheelEtid)
    {
        PrizeWheelEtid = prizeWheelEtid;
        var wheel = ET.Get(prizeWheelEtid)!.Components.PrizeWheel;
        ShowWedges(wheel.GetPrizeWheelItems(GameState.Player, GameTime.Now));
    }

    /// <summary>Lets the wheel be drawn, and turns it to what came up. Null when nothing was drawn.</summary>
    /// <param name="draw">Runs the draw with all that belongs to it; false when nothing came of it.</param>
    public async Task<PrizeWheelItem?> Spin(Func<Task<bool>> draw)
    {
        if (IsSpinning)
        {
            return null;
        }

        IsSpinning = true;
        _drawn = null;
        var player = GameState.Player;
        PrizeWheelRewardGrantedModelEvent.Subscribe(player, OnDrawn);
        try
        {
            if (!await draw() || _drawn is not { } index || IsDestroyed)
            {
                return null;
            }

            var wedge = PrizeItems[index];
            await TurnTo(index);
            return wedge;
        }
        finally
        {
            PrizeWheelRewardGrantedModelEvent.Unsubscribe(player, OnDrawn);
            IsSpinning = false;
        }
    }

    /// <summary>A payment of an earlier day can bring a spin of any wheel at the same time.</summary>
    private void OnDrawn(ModelEvent evt)
    {
        var draw = evt.PrizeWheelRewardGranted;
        if (draw.PrizeWheelEtid != PrizeWheelEtid)
        {
            return;
        }

        // What stands on it can have changed since the wheel was shown.
        if (!draw.Prizes.SequenceEqual(_wedges))
        {
            ShowWedges([.. draw.Prizes]);
        }

        _drawn = PrizeItems.FindIndex(wedge => ReferenceEquals(wedge, _wedges[draw.PrizeIndex]));
        Drawn?.Invoke(draw.Given);
    }

    private void ShowWedges(List<PrizeWheelItem> wedges)
    {
        _wedges = wedges;
        PrizeItems = [.. wedges];
        MegaPrize = FindMegaPrize();
        int most = MostCoins;
        int jackpot = MakeJackpotFirst ? wedges.FindIndex(wedge => wedge.Grant.GrantSubjectId == KnownETs.Gems && wedge.Grant.GrantAmount == most) : -1;
        if (jackpot > 0)
        {
            (PrizeItems[0], PrizeItems[jackpot]) = (PrizeItems[jackpot], PrizeItems[0]);
        }

        _views.ForEach(view => view.SceneObject.Destroy());
        _views.Clear();
        Disc.Count = wedges.Count;
        for (int i = 0; i < PrizeItems.Count; i++)
        {
            if (PrizeItems[i].ItemPrefab.Length > 0 && MakeView(PrizeItems[i], -Step * i) is { } view)
            {
                _views.Add(view);
            }
        }
    }

    private PrizeWheelItemUI? MakeView(PrizeWheelItem wedge, float angle)
    {
        if (ServiceLocator.AssetManager.CreatePart<PrizeWheelItemUI>(wedge.ItemPrefab, Disc.SceneObject) is not { } view)
        {
            return null;
        }

        var (sin, cos) = MathF.SinCos(angle * MathF.PI / 180);
        view.Transform.AnchoredPosition = new Vector2(-sin, cos) * Disc.Transform.Height / 2 * ItemDistFromCenter;
        view.Transform.Rotation = angle;
        view.Setup(wedge, ReferenceEquals(wedge, MegaPrize));
        return view;
    }

    private PrizeWheelItem? FindMegaPrize()
    {
        var free = PrizeItems.Where(wedge => wedge.ChestType.Length == 0).ToList();
        bool isOffered = AllowMegaRewards && free.Count > 0
            && GameState.Player.GetExperimentVariant(ExperimentNames.MegaRewards, 0) >= 1
            && ServiceLocator.MegaRewards.IsAvailable(MegaRewardsManager.MegaRewardsPlacementPrizeWheel, ignoreCooldown: false);
        return isOffered ? free[GameApp.Current.Random.Next(free.Count)] : null;
    }
}
