using Haulvane.Playthrough.Garage;
using Haulvane.Playthrough.Pictures;
using Haulvane.Playthrough.Road;
using Haulvane.Playthrough.Screens;
using Haulvane.Playthrough.Sounds;
using Haulvane.Playthrough.Stages;

// Beside being run by the tests, this program shows single things: see README.md.
return args switch
{
    ["stage", ..] => StageProgram.Run(args[1..]),
    ["screen", ..] => ScreenProgram.Run(args[1..]),
    ["openings", ..] => OpeningMeter.Run(),
    ["drive", ..] => DriveMeter.Run(args[1..]),
    ["sound", ..] => SoundProgram.Run(args[1..]),
    ["handling", ..] => HandlingMeter.Run(args[1..]),
    ["spots", ..] => Spots.Run(args[1..]),
    ["pictures", ..] => VehiclePictures.Run(args.ElementAtOrDefault(1) ?? ""),
    ["tour", ..] => WorldTour.Run(args.ElementAtOrDefault(1) ?? "Switzerland", args.ElementAtOrDefault(2) ?? "", args.ElementAtOrDefault(3) ?? "Clear", args.ElementAtOrDefault(4) ?? "Medium"),
    ["photos", ..] => LoadingPhotos.Run(args.ElementAtOrDefault(1) ?? ""),
    _ => StageProgram.Help(),
};
