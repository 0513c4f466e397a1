# What ./play and ./test share: system packages, the SDK, the build. Sourced, not run.

export DOTNET_CLI_TELEMETRY_OPTOUT=1 DOTNET_NOLOGO=1 DOTNET_CLI_UI_LANGUAGE=en DOTNET_SKIP_WORKLOAD_INTEGRITY_CHECK=1
# Without it the SDK wants a library that a bare system lacks. Nothing here goes by the system's culture.
export DOTNET_SYSTEM_GLOBALIZATION_INVARIANT=1
configuration=Release
# Some services run without it; the SDK and its packages want a home.
[ -n "${HOME:-}" ] || { unset HOME; export HOME=~; }

say() { printf '%s\n' "$*" >&2; }

libraries=$(PATH="$PATH:/sbin:/usr/sbin" ldconfig -p 2>/dev/null) || libraries=
has_library() { [[ $libraries == *"$1"* ]]; }

# Each line: what must be there, and the package that brings it.
missing_packages() {
  has_library 'libGL.so.1' || echo libgl1 libgl1-mesa-dri
  has_library 'libX11.so.6' || echo libx11-6
  has_library 'libXrandr.so.2' || echo libxrandr2
  has_library 'libXinerama.so.1' || echo libxinerama1
  has_library 'libXcursor.so.1' || echo libxcursor1
  has_library 'libXi.so.6' || echo libxi6
  # Keeps the screen awake.
  has_library 'libXss.so.1' || echo libxss1
  has_library 'libfontconfig.so.1' || echo libfontconfig1
  command -v Xvfb >/dev/null || echo xvfb
  # xvfb-run, which ./play names to whoever has no display, needs it.
  command -v xauth >/dev/null || echo xauth
}

missing=
install_what_is_missing() {
  [ "$(uname -s)" = Linux ] || return 0
  local packages
  packages=$(missing_packages | tr '\n' ' ')
  [ -n "$packages" ] || return 0
  if [ "$(id -u)" = 0 ] && command -v apt-get >/dev/null; then
    say "Installing $packages"
    { apt-get update -qq && DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends $packages; } >&2 && return 0
    say "That failed; going on without."
  fi
  if command -v apt-get >/dev/null; then
    missing="Missing system packages; install them with: sudo apt-get install $packages"
  else
    missing="Missing system libraries; install what your system calls these: $packages"
  fi
  say "$missing"
}

# Without an SDK as new as global.json asks for, "dotnet --version" fails.
need_sdk() {
  dotnet --version >/dev/null 2>&1 && return 0
  "$HOME/.dotnet/dotnet" --version >/dev/null 2>&1 && { PATH="$HOME/.dotnet:$PATH"; return 0; }
  say "The .NET 10 SDK is missing; get it from https://dotnet.microsoft.com/download"
  return 1
}

# The files that a build depends on; further arguments go to find.
sources() {
  find . \( -name bin -o -name obj -o -name .git -o -name packaged -o -name artifacts \) -prune -o -type f "$@" -print
}

# Restores, builds and packages the content; silent unless something is wrong.
# Asking the build tool whether anything has changed takes longer than looking at the files.
build() {
  local built files begun folder foreign=
  built="src/desktop/obj/built-$(basename "$1")"
  files=$(sources | LC_ALL=C sort | cksum)
  if [ -d packaged ] && [ "$(cat "$built" 2>/dev/null)" = "$files" ] && [ -z "$(sources -newer "$built")" ]; then return 0; fi
  [ -d packaged ] || say "Building the game and its content for the first time; that takes a minute or two."
  # What is edited during the build is newer than this.
  begun=$(mktemp)
  echo "$files" >"$begun"
  dotnet msbuild "$1" -restore "-p:Configuration=$configuration" -v:quiet -nologo >&2 || {
    rm "$begun"
    [ -d "${NUGET_PACKAGES:-$HOME/.nuget/packages}/raylib-cs" ] || say "The first build fetches packages, and needs the internet for that."
    # By now the first word of it is far above.
    [ -z "$missing" ] || say "$missing"
    # As "sudo ./play" leaves them: here, and among the packages where sudo keeps HOME.
    [ "$(id -u)" = 0 ] || for folder in "$PWD" "$HOME/.nuget"; do
      [ -z "$(find "$folder" ! -user "$(id -u)" -print -quit 2>/dev/null)" ] || foreign="$foreign '$folder'"
    done
    [ -z "$foreign" ] || say "Some files belong to another user; this makes them yours: sudo chown -R $(id -un)$foreign"
    return 1
  }
  # Whoever else starts the game here reads it too.
  chmod a+r "$begun"
  mv "$begun" "$built"
}
