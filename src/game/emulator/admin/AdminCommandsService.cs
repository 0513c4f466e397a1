/*
 * Finds an admin command by its name and runs it for a player whose account has the admin level.
 * The service fills its dictionary from AdminCommands.All when it is made; handleCommand then
 * checks the right, looks the name up and hands over the split parameters. The abstract base wraps
 * each command's own executeImpl, turning its result or exception into one place's answer and log
 * line. Outcomes go back to the client as SM_ADMIN_COMMAND packets.
 */
using System.Diagnostics;
using System.Globalization;
using Haulvane.Game.Core;
using Haulvane.Game.Data;

namespace Haulvane.Game.Emulator;

/// <summary>The commands of the admin panel, for accounts with the right to them.</summary>
public interface IAdminCommandsService
{
    /// <summary>A second command of the same name replaces the first.</summary>
    void registerCommand(IAdminCommand command);

    /// <param name="cmdParams">Parted by single blanks.</param>
    void handleCommand(Player player, string commandName, string cmdParams);
}

public interface IAdminCommand
{
    string getName();
    void execute(Player player, string[] args);
}

public abstract class AbstractAdminCommand(string name) : IAdminCommand
{
    internal const string Failed = "Error occured";

    public string getName() => name;

    public void execute(Player player, string[] args)
    {
        // Put together before the try, so that the success and the error line in the log show the
        // same call, such as "Add_Item:12 3 ".
        var call = name + ":" + string.Concat(args.Select(a => a + " "));
        try
        {
            // False means that no success may be reported; the command or a service it called has
            // decided the outcome. Only true leads to the log line and the answer below.
            if (!executeImpl(player, args)) return;
            Log.Temp($"Player {player} executed admin command: {call}");
            Answer("successfull");
        }
        catch (Exception e)
        {
            // Commands may let bad input throw: it ends here as a general failure. Changes made
            // before the exception stay, so a command should check its arguments first.
            Log.Error($"Error while executing admin command: {call}. {EmuUtil.WrapError(e)}");
            Answer(Failed);
        }
    }

    /// <summary>False when the command has said itself why it did nothing.</summary>
    protected abstract bool executeImpl(Player player, string[] args);

    /// <summary>For the line that refuses.</summary>
    protected bool Answer(string text)
    {
        EmuPackets.SM_ADMIN_COMMAND(name, text);
        // The constant result lets a command refuse in one step, with "return Answer(...)".
        return false;
    }

    /// <summary>
    /// A missing argument, a text that is no whole number or one beyond the range of int throws,
    /// which execute turns into the failure answer. A leading minus is read, so callers check the
    /// range themselves. Blanks and thousands separators are not accepted.
    /// </summary>
    protected static int Number(string[] args, int place) => int.Parse(args[place], NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture);
}

public sealed class AdminCommandsService : IAdminCommandsService
{
    private readonly Dictionary<string, IAdminCommand> commands = [];

    public AdminCommandsService()
    {
        var started = Stopwatch.GetTimestamp();
        foreach (var command in AdminCommands.All()) registerCommand(command);
        Log.Temp($"Admin commands loaded for {Stopwatch.GetElapsedTime(started).TotalMilliseconds:0} milliseconds, commands loaded: {commands.Count}");
    }

    public void registerCommand(IAdminCommand command)
    {
        if (commands.ContainsKey(command.getName())) Log.Warning($"Duplicate admin command registered: {command.getName()}. Using latest registered command");
        // The indexer overwrites an entry, where Add would throw on the second command of a name.
        // Names are compared with their case.
        commands[command.getName()] = command;
    }

    public void handleCommand(Player player, string commandName, string cmdParams)
    {
        // The right is checked before the name, so a player without it gets the same answer for
        // known and unknown commands. For an admin "10 2" becomes the arguments "10" and "2"; a
        // double blank would put an empty one between them.
        if (player.account.AccessLevel != (int)AccessLevelType.ADMIN) EmuPackets.SM_ADMIN_COMMAND(commandName, AbstractAdminCommand.Failed);
        else if (commands.TryGetValue(commandName, out var command)) command.execute(player, cmdParams.Split(' '));
        else
        {
            Log.Warning($"Player {player} trying to use non-existing admin command: {commandName}, params: {cmdParams}");
            EmuPackets.SM_ADMIN_COMMAND(commandName, "Command not found");
        }
    }
}

internal static class AdminCommands
{
    /// <summary>
    /// The service's constructor registers just these, so a new command has to be added here. One
    /// object serves all calls of its command and should keep nothing between them.
    /// </summary>
    public static IAdminCommand[] All() =>
    [
        new AddCurrencyHardCommand(), new AddCurrencySoftCommand(), new SubstractCurrencyHardCommand(), new SubstractCurrencySoftCommand(),
        new AddPlayerExperienceCommand(), new SubstractPlayerExperienceCommand(), new AddPlayerLevelCommand(), new SubstractPlayerLevelCommand(),
        new AddTruckCommand(), new ChangeTruckCommand(), new DeleteTruckCommand(), new AddTruckLevelCommand(), new SubstractTruckLevelCommand(),
        new AddTrailerCommand(), new DeleteTrailerCommand(), new AddTrailerLevelCommand(), new SubstractTrailerLevel(),
        new AddImprovementCommand(), new DeleteImprovementCommand(), new AddItemCommand(), new DeleteItemCommand(),
        new StartQuestCommand(), new UnlockQuestCommand(), new CompleteQuestCommand(), new DeleteQuestCommand(),
        new CancelAllQuests(), new CompleteAllQuestsCommand(), new DeleteAllQuestsCommand(), new DeleteAllLicensesCommand(),
        new IncreaseFuelCommand(), new DecreaseFuelCommand(), new RestoreFuelCommand(), new IncreaseDailyGiftCommand(),
        new SkipTutorialCommand(), new TestCommand(), new ResetAllCommand(),
    ];
}
