using Haulvane.Playthrough.Stages;

// Beside being run by the tests, this program shows single things: see README.md.
return args is ["stage", ..] ? StageProgram.Run(args[1..]) : StageProgram.Help();
