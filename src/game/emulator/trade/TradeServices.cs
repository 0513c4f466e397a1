/*
 * Sells garages, truck upgrades, licenses, styling, trailers and trucks. Each buy looks up a
 * template by id and hands it, found or not, to a check; the charge runs only if the check passes,
 * and the thing is given only if the charge succeeds. Giving means adding to a storage of the
 * player or of the truck, which sets off the packets and the mediator. For trailers the same call
 * may raise the level of an owned one instead.
 */
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using MessageId = Haulvane.Protocol.SM_SYSTEM_MESSAGE_DATA.Types.MessageId;

namespace Haulvane.Game.Emulator;

// Every purchase first checks, then takes the price, then gives: a refusal changes nothing and says why.
// The storages tell the client what it has got.

public interface IGarageTradeService
{
    void buy(Player player, int garageId);
}

public sealed class GarageTradeService : IGarageTradeService
{
    public void buy(Player player, int garageId)
    {
        var template = PlayerGarage.GetTemplateByGarageID(garageId);
        // The order of the two conditions matters: the check refuses a missing template, so
        // template! holds, and nobody is charged for a refused garage.
        if (!checkPreconditions(player, template) || !EmuServices.Prices.charge(player, template!.price)) return;
        Log.Temp($"GaragesTradeService.buy, {player}, garageId: {garageId}");
        // The check has ruled out a garage with this key, so add doesn't fail on a duplicate once
        // the price is taken.
        player.garagesStorage.add(template.id, new(template, PersistentState.NEW));
    }

    private static bool checkPreconditions(Player player, GaragePointTemplate? template)
    {
        if (template == null) return EmuPackets.Refuse(MessageId.WrongRequest);
        if (player.garagesStorage.contains(template.id)) return EmuPackets.Refuse(MessageId.AlreadyHasThis);
        return EmuServices.Conditions.checkAllTrue(player, 0, template.garage_buy_restrictions) || EmuPackets.Refuse(MessageId.ConditionFailed);
    }
}

public interface IImprovementsTradeService
{
    void buy(Player player, int improvementId);
}

public sealed class ImprovementsTradeService : IImprovementsTradeService
{
    public void buy(Player player, int improvementId)
    {
        var template = TruckImprovementTemplates.Instance.GetImprovement(improvementId);
        // Both this line and the next rest on canAdd: it has to turn down a null template and a
        // truck the player doesn't own, or the look-up of the truck would give null after the
        // price is taken.
        if (!AddConditionsService.canAdd(player, template) || !EmuServices.Prices.charge(player, template!.price)) return;
        // The upgrade goes into the truck's own storage, which adds its experience to the truck,
        // and drops lower upgrades of that part only if this one is installed already.
        player.trucksStorage.get(template.truck_id)!.improvements.add(template.id, TruckImprovement.New(template));
    }
}

public interface ILicensesTradeService
{
    void buy(Player player, int licenseId);
}

public sealed class LicensesTradeService : ILicensesTradeService
{
    public void buy(Player player, int licenseId)
    {
        var template = LicenseTemplates.Instance.GetLicense(licenseId);
        if (!checkPreconditions(player, template) || !EmuServices.Prices.charge(player, template!.price)) return;
        player.licenseStorage.add(template.id, new(template, PersistentState.NEW));
    }

    private static bool checkPreconditions(Player player, LicenseTemplate? template)
    {
        if (template == null) return EmuPackets.Refuse(MessageId.CantPurchaseLicenseWrongLicenseId);
        // The required level itself is enough: with 10 required, 10 passes and 9 is refused.
        if (player.level < template.player_level_required) return EmuPackets.Refuse(MessageId.CantPurchaseLicenseLowPlayerLevel);
        return !player.licenseStorage.contains(template.id) || EmuPackets.Refuse(MessageId.CantPurchaseLicenseAlreadyPurchased);
    }
}

public interface IStylingTradeService
{
    void buy(Player player, int stylingId);
}

public sealed class StylingTradeService : IStylingTradeService
{
    public void buy(Player player, int stylingId)
    {
        var template = StylingTemplates.Instance.GetTemplate(stylingId);
        if (!checkPreconditions(player, template) || !EmuServices.Prices.charge(player, template!.price)) return;
        // Comes unfitted; the storage's useItem puts it on the truck.
        player.stylingStorage.add(template.id, new(template, isActive: false, PersistentState.NEW));
    }

    /// <summary>
    /// &amp;&amp; binds before ||, so Refuse runs when any of the three tests fails, with one
    /// message for all. The null test stands first because the others read the template.
    /// </summary>
    private static bool checkPreconditions(Player player, StylingTemplate? template) =>
        template != null && EmuServices.Conditions.checkTrue(player, 0, template.shop_restriction) && !player.stylingStorage.contains(template.id) ||
        EmuPackets.Refuse(MessageId.WrongRequest);
}

public interface ITrailersTradeService
{
    /// <summary>The lowest level buys the trailer, the level above the player's own upgrades it.</summary>
    void buy(Player player, int trailerId, int trailerLevel);
}

public sealed class TrailersTradeService : ITrailersTradeService
{
    public void buy(Player player, int trailerId, int trailerLevel)
    {
        var template = TrailerTemplates.Instance.GetTrailer(trailerId);
        // Null for an unknown trailer as well as for a level it doesn't have; the check tells the
        // two apart.
        var level = template?.GetLevel(trailerLevel);
        if (!checkPreconditions(player, template, level) || !EmuServices.Prices.charge(player, level!.price)) return;
        // After the check, the lowest level means a trailer not owned yet, and any other level one
        // that is.
        if (trailerLevel == template!.GetMinLevel()) player.trailersStorage.add(trailerId, Trailer.New(player, template));
        else player.trailersStorage.changeTrailerLevel(trailerId, trailerLevel);
    }

    private static bool checkPreconditions(Player player, TrailerTemplate? template, TrailerLevel? level)
    {
        if (template == null) return EmuPackets.Refuse(MessageId.CantPurchaseTrailerWrongTrailerId);
        if (level == null) return EmuPackets.Refuse(MessageId.CantPurchaseTrailerWrongTrailerLevel);
        // An upgrade has to meet the trailer's own conditions again, besides those of the new
        // level.
        if (!EmuServices.Conditions.checkAllTrue(player, 0, template.trailers_unlock_conditions) ||
            !EmuServices.Conditions.checkAllTrue(player, 0, level.trailer_level_conditions)) return EmuPackets.Refuse(MessageId.ConditionFailed);
        var owned = player.trailersStorage.get(template.id);
        // With levels from 1 and an owned trailer at 2, asking for 1 is refused as already
        // purchased, 3 passes, and 2 or 4 is a wrong level. Without the trailer only 1 can pass.
        if (level.level == template.GetMinLevel()) return owned == null || EmuPackets.Refuse(MessageId.CantPurchaseTrailerAlreadyPurchased);
        if (owned == null) return EmuPackets.Refuse(MessageId.CantPurchaseTrailerWrongTrailerId);
        return level.level == owned.level + 1 || EmuPackets.Refuse(MessageId.CantPurchaseTrailerWrongTrailerLevel);
    }
}

public interface ITrucksTradeService
{
    void buy(Player player, int truckId);
}

public sealed class TrucksTradeService : ITrucksTradeService
{
    public void buy(Player player, int truckId)
    {
        var template = TruckTemplates.Instance.GetTruck(truckId);
        if (!checkPreconditions(player, template) || !EmuServices.Prices.charge(player, template!.price)) return;
        player.trucksStorage.add(template.id, Truck.New(player, template));
        EmuPackets.SM_SYSTEM_MESSAGE(MessageId.TruckSuccessfullyPurchased);
    }

    private static bool checkPreconditions(Player player, TruckTemplate? template)
    {
        if (template == null) return EmuPackets.Refuse(MessageId.TruckWithThisIdDoesntExists);
        if (player.trucksStorage.contains(template.id)) return EmuPackets.Refuse(MessageId.GarageAlreadyHasThisTruck);
        // A truck without a price isn't for sale, and the null mustn't reach charge.
        return template.price != null || EmuPackets.Refuse(MessageId.WrongRequest);
    }
}
