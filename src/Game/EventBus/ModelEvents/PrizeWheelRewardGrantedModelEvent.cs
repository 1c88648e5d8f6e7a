/*
 * Queues an event with the wheel's id, the winning index, the items and the grants. Both sequences
 * are read while the event is built, not when it is delivered.
 */
using static Studio.Game.ModelEvent;

namespace Studio.Game;

/// <summary>Raised when a prize wheel has chosen its winning item.</summary>
public sealed partial class PrizeWheelRewardGrantedModelEvent : IModelEvent
{
    public static ModelEventTypeOneofCase Case => ModelEventTypeOneofCase.PrizeWheelRewardGranted;

    public static void Raise(Player player, int prizeWheelEtid, int prizeIndex, IEnumerable<PrizeWheelItem> prizes, IEnumerable<Grant> given) => player.RaiseEvent(new ModelEvent
    {
        PrizeWheelRewardGranted = new() { PrizeWheelEtid = prizeWheelEtid, PrizeIndex = prizeIndex, Prizes = { prizes }, Given = { given } },
    });
}
