/*
 * Admin commands that add, remove, activate and level a player's trucks, trailers and truck
 * improvements. Each checks its ids and counts against the templates and the player's storages
 * before it changes anything, and refuses with an answer or a system message. Trucks reach a level
 * through their experience, while trailers have the level set directly. The truck commands for
 * adding and changing share GetTruckCommand, which calls two hooks that the subclasses fill in as
 * needed.
 */
using Haulvane.Game.Data;
using MessageId = Haulvane.Protocol.SM_SYSTEM_MESSAGE_DATA.Types.MessageId;

namespace Haulvane.Game.Emulator;

public abstract class GetTruckCommand(string name) : AbstractAdminCommand(name)
{
    protected override bool executeImpl(Player player, string[] args)
    {
        if (Number(args, 0) is not (> 0 and var truckId)) return Answer("Wrong truck id");
        if (TruckTemplates.Instance.GetTruck(truckId) is not { } template) return Answer($"Template for truck #{truckId} not found");
        // An owned truck is left as it is, with its level and improvements; a new one would
        // replace them by those of a fresh truck.
        if (player.trucksStorage.contains(truckId)) AlreadyOwned();
        else player.trucksStorage.add(truckId, Truck.New(player, template));
        // Runs for a truck just added and for one owned before, so Change_Truck works in both
        // cases and finds the truck in the storage.
        Then(player, truckId);
        return true;
    }

    /// <summary>
    /// Does nothing by default: for Change_Truck an owned truck is no reason to tell the player
    /// anything.
    /// </summary>
    protected virtual void AlreadyOwned() { }
    protected virtual void Then(Player player, int truckId) { }
}

public sealed class AddTruckCommand() : GetTruckCommand("Add_Truck")
{
    protected override void AlreadyOwned() => EmuPackets.SM_SYSTEM_MESSAGE(MessageId.GarageAlreadyHasThisTruck);
}

public sealed class ChangeTruckCommand() : GetTruckCommand("Change_Truck")
{
    protected override void Then(Player player, int truckId) => player.trucksStorage.changeActiveTruck(truckId);
}

public sealed class DeleteTruckCommand() : AbstractAdminCommand("Delete_Truck")
{
    protected override bool executeImpl(Player player, string[] args)
    {
        // The order of the two tests matters: the id is looked up only when it is positive.
        // Whether the player owns the truck is not asked, so success is reported either way.
        if (Number(args, 0) is not (> 0 and var truckId) || TruckTemplates.Instance.GetTruck(truckId) == null) return Answer("Wrong truck id");
        player.trucksStorage.remove(truckId);
        return true;
    }
}

public sealed class AddTruckLevelCommand() : AbstractAdminCommand("Add_Truck_Level")
{
    protected override bool executeImpl(Player player, string[] args)
    {
        // Takes two arguments, truck id and number of levels. An id that is not in the player's
        // storage is refused before the second argument is read.
        if (player.trucksStorage.get(Number(args, 0)) is not { } truck) return Answer("Can't add level: you haven't this truck");
        if (Number(args, 1) is not (> 0 and var levels)) return Answer("Wrong levelsToAdd value");
        var target = truck.level + levels;
        if (TruckLevelTemplates.Instance.GetTemplate(target) is not { } row) return Answer($"Template for level {target} not found");
        // The level follows from experience, so the truck is given the difference to the target's
        // row. At level 3 with 400 points, adding 2 levels to a row that requires 900 gives 500
        // points.
        truck.increaseExperience(row.exp_required - truck.experience);
        return true;
    }
}

public sealed class SubstractTruckLevelCommand() : AbstractAdminCommand("Substract_Truck_Level")
{
    protected override bool executeImpl(Player player, string[] args)
    {
        if (player.trucksStorage.get(Number(args, 0)) is not { } truck) return Answer("Can't decrease level: you haven't this truck");
        if (Number(args, 1) is not (> 0 and var levels)) return Answer("Wrong levelsToRemove value");
        var target = truck.level - levels;
        // A truck may start above the lowest level of the table. With a start level of 4, a truck
        // at level 5 can lose one level but not two.
        if (target < truck.getTemplate().start_level) return Answer($"Level {target} is lower that start level for this truck. Cant decrease");
        if (TruckLevelTemplates.Instance.GetTemplate(target) is not { } row) return Answer($"Template for level {target} not found");
        // The mirror of adding: the difference is taken as a positive amount. With 950 points and
        // a target row of 400, 550 are taken away, including the progress within the present
        // level.
        truck.decreaseExperience(truck.experience - row.exp_required);
        return true;
    }
}

public sealed class AddTrailerCommand() : AbstractAdminCommand("Add_Trailer")
{
    protected override bool executeImpl(Player player, string[] args)
    {
        var trailerId = Number(args, 0);
        // Tested before the template, so an owned trailer gets its own text. Ids of zero or less
        // need no separate test if they have no template.
        if (player.trailersStorage.contains(trailerId)) return Answer("Can't add trailer: you already has this trailer!");
        if (TrailerTemplates.Instance.GetTrailer(trailerId) is not { } template) return Answer("Wrong trailer id");
        // The storage's own result decides whether success is reported.
        return player.trailersStorage.add(trailerId, Trailer.New(player, template));
    }
}

public sealed class DeleteTrailerCommand() : AbstractAdminCommand("Delete_Trailer")
{
    protected override bool executeImpl(Player player, string[] args)
    {
        if (Number(args, 0) is not (> 0 and var trailerId) || TrailerTemplates.Instance.GetTrailer(trailerId) == null) return Answer("Wrong trailer id");
        player.trailersStorage.remove(trailerId);
        return true;
    }
}

public abstract class TrailerLevelCommand(string name, int sign, string wrong) : AbstractAdminCommand(name)
{
    protected override bool executeImpl(Player player, string[] args)
    {
        if (player.trailersStorage.get(Number(args, 0)) is not { } trailer) return Answer("Can't add level: you haven't this trailer");
        if (Number(args, 1) is not (> 0 and var levels)) return Answer(wrong);
        // From level 4, a count of 2 leads to 6 with sign 1 and to 2 with sign -1.
        var target = trailer.level + sign * levels;
        // The levels come from the trailer's own template and not from a table shared by all, so
        // the highest reachable level can differ between trailers. This test also stops a target
        // below the lowest level.
        if (trailer.getTemplate().GetLevel(target) == null) return Answer($"Template for level {target} not found");
        player.trailersStorage.changeTrailerLevel(trailer.getId(), target);
        return true;
    }
}

public sealed class AddTrailerLevelCommand() : TrailerLevelCommand("Add_Trailer_Level", 1, "Wrong levelsToAdd value");

public sealed class SubstractTrailerLevel() : TrailerLevelCommand("Substract_Trailer_Level", -1, "Wrong levelsToRemove value");

public sealed class AddImprovementCommand() : AbstractAdminCommand("Add_Improvement")
{
    protected override bool executeImpl(Player player, string[] args)
    {
        if (Number(args, 0) is not (> 0 and var improvementId)) return Answer("Wrong improvement id");
        var template = TruckImprovementTemplates.Instance.GetImprovement(improvementId);
        // The template may be null here, and so may the truck. The line relies on canAdd to be
        // false in both cases; && then keeps the part with the exclamation marks from running. A
        // false from either side means that no success is reported.
        return AddConditionsService.canAdd(player, template) &&
            player.trucksStorage.get(template!.truck_id)!.improvements.add(improvementId, TruckImprovement.New(template));
    }
}

public sealed class DeleteImprovementCommand() : AbstractAdminCommand("Delete_Improvement")
{
    protected override bool executeImpl(Player player, string[] args)
    {
        if (Number(args, 0) is not (> 0 and var improvementId)) return Answer("Wrong improvement id");
        // Three refusals in turn: no such improvement, no truck that it belongs to, and, on the
        // last line, an improvement that is not on that truck.
        if (TruckImprovementTemplates.Instance.GetImprovement(improvementId) is not { } template) return EmuPackets.Refuse(MessageId.ImprovementWithThisIdDoesntExists);
        if (player.trucksStorage.get(template.truck_id) is not { } truck) return EmuPackets.Refuse(MessageId.HaventTruckForThisImprovement);
        // A null from remove means that nothing was there to take off; only then does the right
        // side run and send the refusal.
        return truck.improvements.remove(improvementId) != null || EmuPackets.Refuse(MessageId.ImprovementWithThisIdDoesntExists);
    }
}
