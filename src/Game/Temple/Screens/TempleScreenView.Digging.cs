/*
 * Plays out one tap on a tile, from the pickaxe's blow to the walk to the next door. BreakTile
 * saves the blow, and with the last one the door's completion, before it animates anything, so the
 * animations only show what is already stored. A gem's flight runs in _flights while the player
 * digs on; the last blow waits for all flights, then HandleDoorComplete opens the door and GoOn
 * replaces _board, _gems and _door. ClickBlocker is the lock that keeps a second blow from
 * starting meanwhile.
 */
using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

// Breaks a tile, reveals what is below it, and opens the door when all gems are found.
public sealed partial class TempleScreenView
{
    private const float PopSeconds = 0.3f;
    private const float FlySeconds = 0.45f;
    private const float SlideSeconds = 0.8f;
    private const float RewardStep = 0.15f;
    private const float RewardRise = 390;

    /// <summary>
    /// A tap on any tile ends the tutorial's wait. TrySetResult tolerates further taps before
    /// BeginTutorial clears the field.
    /// </summary>
    private void OnTileSelected(TempleTile tile)
    {
        _tutorialPromise?.TrySetResult();
        if (!ClickBlocker.ActiveSelf && !tile.IsBroken)
        {
            BreakTile(tile).WrapErrors();
        }
    }

    private async Task BreakTile(TempleTile tile)
    {
        if (!Temple.IsActive)
        {
            Setup();
            return;
        }

        if (TempleManager.Pickaxes < 1)
        {
            // Two simultaneous taps on tiles must open only one shop.
            SetBusy(true);
            await WhileHere(TemplePurchasePickaxeDialog.Display());
            EndBusy();
            return;
        }

        SetBusy(true);
        var state = Temple.GetState();
        var (row, column) = tile.BoardPos;
        var blow = TempleBreakTileCommand.Create(row, column, 1);
        // Worked out before the commands run, because completing the door empties TilesCleared.
        // The blow comes first in the batch, since the door command pays only for a board that is
        // already cleared.
        bool isLast = _layout.IsLastBlow(state, row, column);
        var results = await PlayerCommand.EnqueueTogether(isLast ? [blow, TempleDoorCompleteCommand.Create()] : [blow]);
        state = Temple.GetState();
        // After a last blow IsBroken is no proof, as the tiles are cleared for the next door. The
        // door count is compared instead: with _door at 0, success makes DoorsCompleted 1.
        if (isLast ? state.DoorsCompleted <= _door : !state.IsBroken(row, column))
        {
            // The temple had already closed or changed, so nothing was broken.
            Setup();
            return;
        }

        var flight = new RewardFlight(results[^1].Given);
        try
        {
            await WhileHere(Pickaxe.PlayAnim(tile.Transform));
            await WhileHere(tile.Break());
            var gem = _gems.Find(gem => !gem.IsFound && _board!.IsGemUncovered(gem.Gem));
            TempleManager.LogTempleUseAxe(_door + 1, _layout.Gems.Any(hidden => hidden.Covers(row, column)), gem is not null);
            if (gem is not null)
            {
                // Not awaited here, so the player can strike again while the gem flies.
                _flights.Add(DoGemAnimation(gem));
            }

            if (isLast)
            {
                // Gems still in flight must land first, because GoOn destroys their slots and
                // clears _flights.
                await WhileHere(Task.WhenAll(_flights));
                await HandleDoorComplete(flight, results[^1].Given, state.DoorsCompleted);
            }
        }
        finally
        {
            flight.End();
        }

        EndBusy();
    }

    /// <summary>
    /// OnClosed skips its Setup while the blocker is up, so a closing during a blow or the shop is
    /// caught up on here.
    /// </summary>
    private void EndBusy()
    {
        SetBusy(false);
        if (!Temple.IsActive)
        {
            // The temple has closed meanwhile.
            Setup();
        }
    }

    /// <summary>The gem jumps out of the ground and flies to its slot above the door.</summary>
    private async Task DoGemAnimation(TempleGem gem)
    {
        ServiceLocator.Sound.PlayClip("StarAppear");
        var flyer = gem.BoardGem.SceneObject.Clone(gem.BoardGem.SceneObject.Parent);
        gem.BoardGem.SceneObject.SetActive(false);
        flyer.SetParent(GemAnimContainer, keepWorldPlace: true);
        await WhileHere(flyer.Transform.ScaleTo(1.3f, PopSeconds).Ease(Ease.OutBack).Ended);
        await Wait(0.15);
        var target = gem.Transform;
        flyer.Transform.ScaleTo(target.Width / flyer.Transform.Width, FlySeconds).Ease(Ease.InSine);
        await WhileHere(flyer.Transform.MoveWorldTo(target.Position, FlySeconds).Ease(Ease.InSine).Ended);
        flyer.Destroy();
        gem.Land();
        ServiceLocator.Sound.PlayClip("CoinLand");
    }

    /// <summary>The remaining tiles burst, the door opens, and its chest shows the rewards.</summary>
    private async Task HandleDoorComplete(RewardFlight flight, IReadOnlyList<Grant> given, int opened)
    {
        TempleManager.LogTempleWinCheckpoint(opened);
        float delay = 0;
        foreach (var tile in _board!.Tiles.Where(tile => !tile.IsBroken))
        {
            // Tiles burst 0.04 s apart. With seven left, the last one cracks at 0.28 s and bursts
            // at 0.4 s, within the 0.68 s waited below.
            tile.BurstAfter(delay += 0.04f);
        }

        await Wait(delay + 0.4);
        BoardOverlay.FadeTo(1, 0.5f);
        var door = Doors[_door];
        await WhileHere(door.PlayOpenAnim());
        await Wait(0.3);
        door.OpenChest();
        Chests[_door].Setup(_door, opened);
        await ShowRewards(door, flight, given);
        // The flag is cleared only after the rewards were shown. If the app closes earlier,
        // CelebrateUnseenChest can still show them.
        TempleManager.MarkChestSeen();
        if (opened < TempleBoard.DoorCount)
        {
            await GoOn(door, opened);
        }
        else
        {
            SetBusy(false);
            Back();
        }
    }

    private async Task ShowRewards(TempleDoorUI door, RewardFlight flight, IReadOnlyList<Grant> given)
    {
        var items = new List<RewardLineItem>();
        foreach (var grant in given)
        {
            var item = RewardTemplate.SceneObject.Clone(GemAnimContainer).GetComponent<RewardLineItem>()!;
            items.Add(item);
            item.SceneObject.SetActive(true);
            item.Render(grant);
            item.Transform.Position = door.Chest.Transform.Position;
            item.Transform.LocalScale = new Vector3(0.3f);
            item.Transform.ScaleTo(1.15f, 0.45f).Ease(Ease.OutBack);
            // Centres the row on the chest, in item widths: three rewards get the places -1, 0 and
            // 1, two get -0.5 and 0.5.
            float place = items.Count - (given.Count + 1) / 2f;
            item.Transform.MoveTo(item.Transform.AnchoredPosition + new Vector2(place * item.Transform.Width, RewardRise), 0.45f).Ease(Ease.OutBack);
            await Wait(RewardStep);
        }

        await Wait(1.4);
        await WhileHere(flight.SendAll(items));
        items.ForEach(item => item.SceneObject.Destroy());
    }

    /// <summary>The player walks through the open door to the next one, and new tiles slide in.</summary>
    private async Task GoOn(TempleDoorUI open, int next)
    {
        var old = _board!;
        // The old slots must go before ShowBoard adds new ones to _gems, and _door must change
        // before ShowWay reads it for the header.
        _gems.ForEach(gem => gem.SceneObject.Destroy());
        _gems.Clear();
        _flights.Clear();
        _door = next;
        _board = ShowBoard(Temple.GetState());
        ShowWay(next);
        // The old board slides down by this distance, and the new one starts as far above its
        // place.
        float way = old.Transform.Height * 1.2f;
        old.Transform.MoveYTo(old.Transform.AnchoredPosition.Y - way, SlideSeconds).Ease(Ease.InOutSine).OnComplete(old.SceneObject.Destroy);
        var (board, place) = (_board.Transform, _board.Transform.AnchoredPosition.Y);
        board.AnchoredPosition += new Vector2(0, way);
        board.MoveYTo(place, SlideSeconds).Ease(Ease.OutCubic);
        BoardOverlay.FadeTo(0, SlideSeconds);
        await WhileHere(Task.WhenAll(Doors[next].PlayInAnim(), open.PlayOutAnim()));
    }
}
