using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>
/// A wheel of fortune. The result has already been drawn and granted; the wheel only shows it. Its pegs strike the pointer, more slowly towards the
/// end.
/// </summary>
public sealed partial class PrizeWheel : Component
{
    public WheelDisc Disc = null!;
    public WheelPointer Arrow = null!;
    public WheelBulbs Bulbs = null!;

    /// <summary>Emitted when the wheel has stopped.</summary>
    public Particles? Burst;

    /// <summary>The distance of the prizes from the centre, relative to the disc's radius.</summary>
    public float ItemDistFromCenter = 0.66f;
    public float SpinDuration = 5.5f;
    public int SpinRotations = 5;

    /// <summary>Places the wedge with the most gems at the top.</summary>
    public bool MakeJackpotFirst;

    /// <summary>Whether a wedge can be replaced by an external offer.</summary>
    public bool AllowMegaRewards;

    private readonly List<PrizeWheelItemUI> _views = [];

    /// <summary>The wedges in the order of the content, to which draws refer.</summary>
    private List<PrizeWheelItem> _wedges = [];
    private int? _drawn;

    /// <summary>Called with the rewards as soon as they are drawn, long before the wheel stops.</summary>
    public Action<IReadOnlyList<Grant>>? Drawn { get; set; }

    /// <summary>The wedges, clockwise from the top of the resting disc.</summary>
    public List<PrizeWheelItem> PrizeItems { get; private set; } = [];

    /// <summary>The wedge that shows an external offer.</summary>
    public PrizeWheelItem? MegaPrize { get; private set; }

    public int PrizeWheelEtid { get; private set; }

    /// <summary>True while the wheel turns or its prize is being drawn.</summary>
    public bool IsSpinning { get; private set; }

    /// <summary>The most gems on a single wedge, or 0 if there are none.</summary>
    public int MostCoins => PrizeItems.Where(wedge => wedge.Grant.GrantSubjectId == KnownETs.Gems).Select(wedge => wedge.Grant.GrantAmount).DefaultIfEmpty().Max();

    private float Step => 360f / PrizeItems.Count;

    public void Setup(int prizeWheelEtid)
    {
        PrizeWheelEtid = prizeWheelEtid;
        var wheel = ET.Get(prizeWheelEtid)!.Components.PrizeWheel;
        ShowWedges(wheel.GetPrizeWheelItems(GameState.Player, GameTime.Now));
    }

    /// <summary>Draws a prize and turns the wheel to it. Returns null if nothing was drawn.</summary>
    /// <param name="draw">Runs the draw with everything that belongs to it. Returns false if it failed.</param>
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

    /// <summary>Another wheel can be spun at the same time, if a payment from an earlier day is delivered.</summary>
    private void OnDrawn(ModelEvent evt)
    {
        var draw = evt.PrizeWheelRewardGranted;
        if (draw.PrizeWheelEtid != PrizeWheelEtid)
        {
            return;
        }

        // The prizes may have changed since the wheel was shown.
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
